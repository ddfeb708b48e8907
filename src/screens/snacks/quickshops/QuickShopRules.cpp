/*
 * Picks the notice for a refused purchase from a fixed table, and finds a power-up in a catalogue
 * by a part of its sku. The table holds only the kind of notice; the text is read from the
 * settings at each lookup.
 */
#include "screens/snacks/quickshops/QuickShopRules.hpp"

#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RefusalCodes.hpp"
#include "settings/ScreenNames.hpp"

#include <algorithm>

namespace {

enum class Notice { PriceChanged, ShopClosed };

struct Refusal {
    std::string_view shop;
    int code;
    Notice notice;
};

// The same code can lead to different notices: SHOP_CLOSED gives the closing text for snacks only,
// and the price text in the other two shops. A pair that is not listed gives no notice.
constexpr Refusal REFUSALS[] {
    {BUY_ENERGY_STATE, RefusalCodes::PRODUCT_PRICE_CHANGED, Notice::PriceChanged},
    {BUY_ENERGY_STATE, RefusalCodes::SHOP_CLOSED, Notice::PriceChanged},
    {BUY_SNACKS_STATE, RefusalCodes::PRODUCT_PRICE_CHANGED, Notice::PriceChanged},
    {BUY_SNACKS_STATE, RefusalCodes::SHOP_CLOSED, Notice::ShopClosed},
    {BUY_POWER_UP_STATE, RefusalCodes::ITEM_PRICE_CHANGED, Notice::PriceChanged},
    {BUY_POWER_UP_STATE, RefusalCodes::SHOP_CLOSED, Notice::PriceChanged},
};

} // namespace

std::optional<std::string_view> refusalNotice(std::string_view shop, int code) {
    const GameTexts& texts = ProjectSettings::getInstance().texts;
    for (const Refusal& refusal : REFUSALS) {
        if (refusal.shop != shop || refusal.code != code) continue;
        if (refusal.notice == Notice::ShopClosed) return texts.announcementText_CrownShopDown;
        return texts.priceChangeText;
    }
    return std::nullopt;
}

std::optional<CrownShopItemData> findPowerUp(
    const std::vector<CrownShopItemData>& products, std::string_view itemCode) {
    // An empty string is found in every sku, so without this check the last product would be
    // returned.
    if (itemCode.empty()) return std::nullopt;
    const auto matches = [&](const CrownShopItemData& product) {
        return product.sku.find(itemCode) != std::string::npos;
    };
    // The search runs from the back: of the skus "A1" and "XA1", in this order, the code "A1"
    // finds "XA1".
    const auto found = std::find_if(products.rbegin(), products.rend(), matches);
    if (found == products.rend()) return std::nullopt;
    return *found;
}
