/*
 * Turns the shop's answer into a list of products, which replaces the list of the answer before
 * it.
 */
#include "service/catalogue/CrownShopInventoryReceiver.hpp"

#include "base/Xml.hpp"
#include "player/records/ServerResponseParser.hpp"

CrownShopInventoryReceiver::CrownShopInventoryReceiver()
    : BrackleReceiver({.testsClientSession = false, .recordsStatus = false, .recordsOtherFailures = false}) {}

void CrownShopInventoryReceiver::apply(const XmlNode& answer) {
    _inventory = ServerResponseParser::getCrownShopInventory(answer);
}
