/*
 * Checks the arithmetic and wording around a purchase: the question, the price in whole crowns,
 * whether the money suffices, how many units an offer adds and whether a product is owned already.
 * The extreme numbers matter most, since an overflow here could make something dear look cheap.
 */
#include "screens/shop/purchase/PurchaseRules.hpp"

#include "player/session/LoginInformation.hpp"

#include <gtest/gtest.h>

#include <climits>
#include <cmath>

// A vowel in either case takes "an", and several units take a plural and the total: 7 Upgrades at
// 60 make 420.
TEST(PurchaseRules, TheQuestionNamesGoodsAndTotal) {
    const struct {
        std::string name;
        double price;
        int units;
        std::string ending;
    } cases[] {
        {"Shield", 50, 1, "a Shield for 50 crowns?"},
        {"Upgrade", 60, 1, "an Upgrade for 60 crowns?"},
        {"egg", 2.5, 1, "an egg for 2.5 crowns?"},
        {"Yak", 0, 1, "a Yak for 0 crowns?"},
        {"", 1, 1, "a  for 1 crowns?"},
        {"Upgrade", 60, 7, "7 Upgrades for 420 crowns?"},
        {"Egg", 12.5, 3, "3 Eggs for 37.5 crowns?"},
    };
    for (const auto& [name, price, units, ending] : cases)
        EXPECT_EQ(purchaseQuestion(name, price, units), "Are you sure you would like to buy " + ending);
}

TEST(PurchaseRules, AbsurdPricesNeverWrapIntoBargains) {
    EXPECT_EQ(wholeCrowns(149.9), 149);
    // This is 2^32 + 5, which would become 5 if it were cut to 32 bits.
    EXPECT_EQ(wholeCrowns(4294967301.), INT_MAX);
    EXPECT_EQ(wholeCrowns(NAN), 0);
    EXPECT_TRUE(canAfford(350, 50, 7));
    EXPECT_FALSE(canAfford(349, 50, 7));
    // 2^30 * 4 is 2^32, which would wrap to 0 in 32 bits and seem affordable.
    EXPECT_FALSE(canAfford(INT_MAX, 1 << 30, 4));
}

// An offer of 10 with 3 owned adds 7, and a full stock adds none. An offer of 0 or 1 gives one
// unit whatever is owned. 10 - INT_MIN does not fit an int, yet the answer must stay 10.
TEST(PurchaseRules, AnOfferFillsTheStockAndNoMore) {
    const struct {
        int offer, owned, units;
    } cases[] {{1, 3, 1}, {10, 3, 7}, {10, 9, 1}, {10, 10, 0}, {10, 12, 0}, {0, 0, 1}, {10, INT_MIN, 10}};
    for (const auto& [offer, owned, units] : cases) EXPECT_EQ(unitsToBuy(offer, owned), units) << offer << " " << owned;
}

// With a maximum of 0 or 1, an entry in the inventory is enough, even with quantity 0. With a
// larger maximum the quantity decides: 3 of 3 is owned, 3 of 4 is not.
TEST(PurchaseRules, AProductIsOwnedOnceOrUpToItsMaximum) {
    LoginInformation::getInstance().forceInventory({{.sku = "none-left", .quantity = 0}, {.sku = "3", .quantity = 3}});
    const struct {
        std::string sku;
        int maxQuantity;
        bool isOwned;
    } cases[] {
        {"none-left", 1, true}, {"none-left", 0, true}, {"none-left", 10, false}, {"3", 3, true},
        {"3", 4, false},        {"other", 1, false},    {"other", 10, false},
    };
    for (const auto& [sku, maxQuantity, isOwned] : cases)
        EXPECT_EQ(isAlreadyPurchased({.sku = sku, .maxQuantity = maxQuantity}), isOwned) << sku << " " << maxQuantity;
}
