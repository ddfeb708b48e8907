#include "service/catalogue/CrownShopInventoryReceiver.hpp"

#include "base/Xml.hpp"
#include "player/records/ServerResponseParser.hpp"

CrownShopInventoryReceiver::CrownShopInventoryReceiver()
    : BrackleReceiver({.testsClientSession = false, .recordsStatus = false, .recordsOtherFailures = false}) {}

bool CrownShopInventoryReceiver::isUsable(const XmlNode& answer) const {
    // A plain text such as "Service unavailable" has no root element, and must not pass for an empty shop.
    return !answer.name().empty();
}

void CrownShopInventoryReceiver::apply(const XmlNode& answer) {
    _inventory = ServerResponseParser::getCrownShopInventory(answer);
}
