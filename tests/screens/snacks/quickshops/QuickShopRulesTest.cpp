/*
 * Checks two decisions of the quick shops: which notice a refusal code gets, and which product a
 * power-up's item code finds.
 */
#include "screens/snacks/quickshops/QuickShopRules.hpp"

#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"

#include <gtest/gtest.h>

namespace {

// The same code can mean different things: 4201 is a changed price for energy but a closed shop
// for snacks. No value means that the shop has no notice of its own for the code.
TEST(QuickShopRules, EachShopExplainsItsOwnRefusalsOnly) {
    const GameTexts& texts = ProjectSettings::getInstance().texts;
    const struct {
        std::string_view shop;
        int code;
        std::optional<std::string_view> notice;
    } cases[] {
        {BUY_ENERGY_STATE, 4201, texts.priceChangeText},
        {BUY_ENERGY_STATE, 6202, std::nullopt},
        {BUY_SNACKS_STATE, 7202, texts.priceChangeText},
        {BUY_SNACKS_STATE, 4201, texts.announcementText_CrownShopDown},
        {BUY_POWER_UP_STATE, 4201, texts.priceChangeText},
        {BUY_POWER_UP_STATE, 7202, std::nullopt},
    };
    for (const auto& [shop, code, notice] : cases) EXPECT_EQ(refusalNotice(shop, code), notice) << shop << " " << code;
}

// "BOMB" itself comes first in the list, yet "BIG-BOMB-2" is found. Case matters, and an empty
// code finds nothing, although every text contains it.
TEST(QuickShopRules, APowerUpIsFoundByAPartOfItsItemCode) {
    const std::vector<CrownShopItemData> products {{.sku = "BOMB"}, {.sku = "BIG-BOMB-2"}, {.sku = "shield"}};
    EXPECT_EQ(findPowerUp(products, "BOMB").value().sku, "BIG-BOMB-2");
    EXPECT_FALSE(findPowerUp(products, "SHIELD"));
    EXPECT_FALSE(findPowerUp(products, ""));
}

} // namespace
