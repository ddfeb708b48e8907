/*
 * Builds the two offers for a power-up, one for a single unit and one for the largest stock. Each
 * offer draws the stock before and after the purchase and passes its purchase quantity, not a
 * number of units, to the callback when its button is used. PowerUpOffers turns that quantity into
 * units with the stock at that moment, so a change since the panel was built is taken into
 * account.
 */
#include "screens/shop/purchase/BuyPowerUpSaleDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SaturationControl.hpp"
#include "drawing/SharedArt.hpp"
#include "hud/PowerUpDisplayCounter.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/shop/purchase/PurchaseRules.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>
#include <utility>

namespace {

constexpr double OFFER_GAP = 8;

constexpr double SALE_PRICE_MARGIN = 14;
constexpr double PRICE_SIZE = 0.75;

constexpr Point SMALL_ICON_MIDDLE {50, 85};
constexpr Point ARROW_MIDDLE {96, 52};
constexpr Point LARGE_ICON_MIDDLE {164, 70};
constexpr double LARGE_ICON_SIZE = 1.5;
constexpr Point SMALL_BADGE_MIDDLE {73, 102};
constexpr Point LARGE_BADGE_MIDDLE {193, 102};

void addIcons(Container& offer, std::string_view sku) {
    // A product without an icon still gets its badges, arrow and price.
    if (!BrackleLibraryProxy::knows(POWER_UP_ICONS, sku)) return;
    BrackleLibraryProxy& library = artLibrary();
    center(addArt(offer, stillOf(library.getPowerUpIcon(sku), LARGE_ICON_SIZE)), LARGE_ICON_MIDDLE);

    // The filter is set on the clip and not on its display, so the small icon asks for a clip of
    // its own.
    const std::shared_ptr<Clip> grey = library.getPowerUpIcon(sku);
    grey->setFilter(SaturationControl(0).filter());
    center(offer.add<ArtDisplay>(grey), SMALL_ICON_MIDDLE);
}

void addBadge(Container& offer, std::string_view name, int quantity, int maxQuantity, Point middle) {
    auto& badge = offer.add<PowerUpDisplayCounter>(quantity, maxQuantity);
    badge.setName(name);
    center(badge, middle);
}

} // namespace

BuyPowerUpSaleDisplay::BuyPowerUpSaleDisplay(
    ButtonGroup& buttons, const CrownShopItemData& item, int owned, int purchaseQuantity, Purchase purchase) {
    BrackleLibraryProxy& library = artLibrary();
    const bool isMaxOffer = purchaseQuantity > 1;
    const int maxQuantity = std::max(item.maxQuantity, 1);
    const int units = unitsToBuy(purchaseQuantity, owned);
    // The clamp makes room for the new units, so the badge does not pass the maximum. With a
    // maximum of 5 and 1 unit, 3 owned gives 3 + 1 = 4, while 5 owned is first cut to 4 and gives
    // 5. The inner max() keeps the upper bound from falling below the lower one, which std::clamp
    // requires.
    const int ownedAfterwards = std::clamp(owned, 0, std::max(maxQuantity - units, 0)) + units;

    // Children are added from back to front: the starburst has to lie behind the large icon, and
    // the badges above both icons.
    const ArtDisplay& background = addArt(*this, library.powerUpBackground());
    if (isMaxOffer) center(addArt(*this, library.powerUpMaxStarburst()), LARGE_ICON_MIDDLE);
    center(addArt(*this, library.buyPowerUpArrow()), ARROW_MIDDLE);
    addIcons(*this, item.sku);
    addBadge(*this, "now", owned, maxQuantity, SMALL_BADGE_MIDDLE);
    addBadge(*this, "afterwards", ownedAfterwards, maxQuantity, LARGE_BADGE_MIDDLE);

    _priceField = &add<StorePurchasePriceField>(
        buttons, isMaxOffer ? "buyPowerUp_quantity_max" : "buyPowerUp_quantity_1",
        [purchase = std::move(purchase), purchaseQuantity] { purchase(purchaseQuantity); },
        background.width() - 2 * SALE_PRICE_MARGIN, PRICE_SIZE);
    _priceField->setPosition(SALE_PRICE_MARGIN, background.height() - _priceField->height() - SALE_PRICE_MARGIN);

    const bool hasPrice = isForSale(item.salePrice);
    const bool isShopOpen = ProjectSettings::getInstance().webCrownStoreAvailable;
    // The price is for all units together: 3 units at 100 crowns show 300. A product without a
    // price passes -1.
    _priceField->setPrice(hasPrice ? wholeCrowns(item.salePrice * units) : -1);
    _priceField->setCrownShopAvailable(isShopOpen);
    _priceField->setEnabled(isShopOpen && hasPrice);
}

PowerUpOffers::PowerUpOffers(
    ButtonGroup& buttons, const CrownShopItemData& item, const std::function<void(int units)>& buy) {
    // The lambda holds its own copy of the sku, because the buttons outlive the constructor's
    // arguments.
    const auto owned = [sku = item.sku] { return LoginInformation::getInstance().getInventoryItemCount(sku); };
    const auto purchase = [owned, buy](int purchaseQuantity) {
        const int units = unitsToBuy(purchaseQuantity, owned());
        // The stock may have filled up since the offers were drawn, and `buy` is promised at least
        // 1 unit.
        if (units > 0) buy(units);
    };
    auto& one = add<BuyPowerUpSaleDisplay>(buttons, item, owned(), 1, purchase);
    auto& all = add<BuyPowerUpSaleDisplay>(buttons, item, owned(), item.maxQuantity, purchase);
    one.setName("buyOne");
    all.setName("buyMax");
    all.setX(rightOf(one) + OFFER_GAP);
    // This comes last because each offer has set its button by shop and price alone, without
    // regard to a full stock.
    if (!isAlreadyPurchased(item)) return;
    one.disable();
    all.disable();
}
