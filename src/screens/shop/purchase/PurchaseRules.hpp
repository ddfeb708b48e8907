#pragma once

#include "player/records/CrownShopItemData.hpp"

#include <string>
#include <string_view>

// What may be bought, for how much, and how the player is asked. Prices and names come from the service, so any value
// is possible.

/// The whole part of a price, clamped to what an int holds. NaN gives 0.
int wholeCrowns(double price);

/// A negative price means that the product cannot be bought now. A price of 0 is a gift.
bool isForSale(double price);

bool canAfford(int crowns, double unitPrice, int units = 1);

/// How many units a power-up offer buys. A quantity above 1 is the stock to reach; a full stock then gives 0.
int unitsToBuy(int offerQuantity, int owned);

/// Whether the account can buy no more of the product: it holds one that is sold once, or a full stock.
bool isAlreadyPurchased(const CrownShopItemData& product);

/// "an" before a, e, i, o and u in either case, otherwise "a".
std::string_view findGrammaticalItemPrecursor(std::string_view name);

/// "Are you sure you would like to buy a Snack Pack for 150 crowns?", where the goods are "a Snack Pack".
std::string confirmationText(std::string_view goods, double crowns);
/// "Are you sure you would like to buy an Egg for 50 crowns?", or "... 3 Eggs for 150 crowns?".
std::string purchaseQuestion(std::string_view name, double unitPrice, int units = 1);
