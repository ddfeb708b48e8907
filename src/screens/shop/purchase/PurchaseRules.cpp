/*
 * Answers the shops' questions about a purchase from prices, stock and the player's login record,
 * and words the question to be asked. The functions keep no state. canAfford() does not test for a
 * negative price, so isForSale() has to be asked as well.
 */
#include "screens/shop/purchase/PurchaseRules.hpp"

#include "base/Numbers.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <limits>

int wholeCrowns(double price) {
    constexpr double LIMIT = std::numeric_limits<int>::max();
    return toInt(std::clamp(price, -LIMIT, LIMIT));
}

// NaN fails this comparison, so a product with such a price is not for sale.
bool isForSale(double price) {
    return price >= 0;
}

bool canAfford(int crowns, double unitPrice, int units) {
    // The product is a double, so a large price times many units cannot overflow an int.
    return crowns >= unitPrice * units;
}

int unitsToBuy(int offerQuantity, int owned) {
    if (offerQuantity <= 1) return 1;
    // With a stock of 5 to reach, 3 owned leaves 2 to buy, and 7 owned counts as 5 and leaves 0.
    return offerQuantity - std::clamp(owned, 0, offerQuantity);
}

bool isAlreadyPurchased(const CrownShopItemData& product) {
    const LoginInformation& login = LoginInformation::getInstance();
    if (product.maxQuantity <= 1) return login.hasInventoryItem(product.sku);
    return login.getInventoryItemCount(product.sku) >= product.maxQuantity;
}

std::string_view findGrammaticalItemPrecursor(std::string_view name) {
    const bool beginsWithVowel = name.find_first_of("aeiouAEIOU") == 0;
    return beginsWithVowel ? "an" : "a";
}

std::string confirmationText(std::string_view goods, double crowns) {
    const std::string opening(ProjectSettings::getInstance().texts.purchaseConfirmText);
    return opening + " " + std::string(goods) + " for " + toText(crowns) + " crowns?";
}

std::string purchaseQuestion(std::string_view name, double unitPrice, int units) {
    if (units != 1) return confirmationText(toText(units) + " " + std::string(name) + "s", unitPrice * units);
    return confirmationText(std::string(findGrammaticalItemPrecursor(name)) + " " + std::string(name), unitPrice);
}
