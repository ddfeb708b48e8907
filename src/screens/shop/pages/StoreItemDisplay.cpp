/*
 * Fills shop cards from a product's record. A card keeps its back and its icon for life and
 * rebuilds the rest in setItem(), so that one card can show many products in turn. For a crowns
 * product the record decides what appears: the price, a struck-out old price, a stock counter, a
 * banner and the colour of the buy picture. A bundle gets only a title and a price in dollars.
 * update() passes the frame's offset on to the back and the icon, the two parts that change
 * between products.
 */
#include "screens/shop/pages/StoreItemDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"
#include "drawing/SharpArt.hpp"
#include "drawing/Strikethrough.hpp"
#include "hud/PowerUpDisplayCounter.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/shop/CrownsNumber.hpp"
#include "screens/shop/purchase/PurchaseRules.hpp"
#include "settings/ItemCodes.hpp"
#include "widgets/Layout.hpp"
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"

#include <string>

namespace {

constexpr double CARD_MIDDLE_X = StoreItemDisplay::WIDTH / 2;
constexpr Rect TITLE_AREA {4, 9, 102, 40};
constexpr Rect ICON_AREA {7, 50, 96, 96};
constexpr Point COUNTER_MIDDLE {90, 133};
/// Over the corner, clear of the title and of the previous card.
constexpr Point STARBURST_MIDDLE {14, -7};
constexpr double STARBURST_SIZE = 0.8;

constexpr double CARD_PRICE_WIDTH = 96;
constexpr double SALE_PRICE_SIZE = 0.95;
constexpr double BASE_PRICE_SIZE = 0.7;
constexpr Point SALE_PRICE_MIDDLE {CARD_MIDDLE_X, 179};
constexpr Point BASE_PRICE_MIDDLE {CARD_MIDDLE_X, 157};

constexpr Rect BUY_AREA {10, 193, 90, 40};
// Starts at 246, below the card's back, which ends at 242. The buy picture ends at 233 and so lies
// on the back.
constexpr Rect DETAILS_AREA {10, 246, 90, 25};

constexpr Rect BUNDLE_AREA {0, 0, 95, 192};
constexpr Rect BUNDLE_TITLE_AREA {2, 6, 91, 42};
constexpr Rect BUNDLE_ICON_AREA {5, 50, 85, 92};
constexpr Rect BUNDLE_PRICE_AREA {2, 158, 91, 24};

enum class ButtonLook { Colored, Grey };

// Adds a picture of a button, not a working one, because a tap anywhere on the card counts as a
// tap on the card. The real button is made only to be drawn, and is gone afterwards.
void addButtonPicture(Container& card, std::string_view id, const Rect& area, ButtonLook look) {
    const bool isGrey = look == ButtonLook::Grey;
    const auto drawButton = [=] {
        SimpleCustomBitmapButton button(id, area.width, area.height);
        button.setActive(!isGrey);
        return drawSharp(button);
    };
    // Grey and coloured pictures need keys of their own, or one would stand in for the other. The
    // size is not in the key, so an id must keep to one size.
    const std::string key = std::string(id) + (isGrey ? "Grey" : "");
    auto& picture = card.add<ArtDisplay>([=] { return drawOnce(key, drawButton)[0]; });
    picture.setName(isGrey ? "greyBuy" : id);
    picture.setPosition(area.x, area.y);
}

void addTitle(Container& card, std::string_view text, double size, const Rect& area) {
    TextField& title = addParagraph(card, text, {.size = size, .bold = true}, area.width);
    shrinkToFit(title, area.width, area.height);
    scaleInto(title, area);
}

// Any difference between the two prices counts, in either direction.
bool isOnSale(const CrownShopItemData& item) {
    return item.salePrice != item.basePrice;
}

/// Null when the card has none.
std::shared_ptr<Clip> starburstFor(const CrownShopItemData& item) {
    BrackleLibraryProxy& library = artLibrary();
    // The order sets the rank: a new product that is also on sale shows the banner for new ones,
    // and the sale banner appears only when neither type matches.
    if (item.bannerType == BANNER_TYPE_NEW) return library.starburstNewItem();
    if (item.bannerType == BANNER_TYPE_HOT) return library.starburstMostPopular();
    return isOnSale(item) ? library.starburstSale() : nullptr;
}

ProductArtPaths iconOf(const CrownShopItemData& item) {
    return {item.itemArtPath, item.itemHighResArtPath};
}

} // namespace

// The back, the icon and the parts join the card in the order in which the header declares them.
// Changing that order changes what covers what.
StoreItemDisplay::StoreItemDisplay() {
    setPointerMode(PointerMode::Button);
}

void StoreItemDisplay::setItem(const CrownShopItemData& item) {
    // The item and the purchase state are stored first, because the add methods below read them
    // from the members.
    _item = item;
    _alreadyPurchased = isAlreadyPurchased(item);
    setName(item.sku);
    _icon.setIcon(item.salesType, iconOf(item), ICON_AREA);

    _parts.removeChildren();
    addTitle(_parts, item.nameWithWhiteSpace, 15, TITLE_AREA);
    addPrices();
    addCounter();
    addButtonPictures();
    addStarburst();
}

void StoreItemDisplay::update(double offset) {
    _back.update(offset);
    _icon.update(offset);
}

void StoreItemDisplay::addPrices() {
    // A product that is not for sale shows no price at all, and addButtonPictures() turns its buy
    // picture grey.
    if (!isForSale(_item.salePrice)) return;
    auto& price = _parts.add<CrownsNumber>(SALE_PRICE_SIZE, SALE_PRICE_MIDDLE, CARD_PRICE_WIDTH);
    price.setName("price");
    price.setNumber(wholeCrowns(_item.salePrice));
    // The old price appears only when it differs from the sale price and is itself a price for
    // sale.
    if (!isOnSale(_item) || !isForSale(_item.basePrice)) return;

    auto& oldPrice = _parts.add<CrownsNumber>(BASE_PRICE_SIZE, BASE_PRICE_MIDDLE, CARD_PRICE_WIDTH);
    oldPrice.setName("oldPrice");
    oldPrice.setNumber(wholeCrowns(_item.basePrice));
    // The line takes its size from the finished number, so it must come after setNumber().
    center(_parts.add<Strikethrough>(pixelsUp(oldPrice.width()), pixelsUp(oldPrice.height())), BASE_PRICE_MIDDLE);
}

void StoreItemDisplay::addCounter() {
    // A product of which the account can hold at most one needs no counter.
    if (_item.maxQuantity <= 1) return;
    const int held = LoginInformation::getInstance().getInventoryItemCount(_item.sku);
    auto& counter = _parts.add<PowerUpDisplayCounter>(held, _item.maxQuantity);
    counter.setName("stock");
    center(counter, COUNTER_MIDDLE);
}

void StoreItemDisplay::addButtonPictures() {
    // The card still takes taps when this is false. Only the look of the picture changes.
    const bool canBuy = !_alreadyPurchased && isForSale(_item.salePrice);
    addButtonPicture(_parts, "store_buy_itemview", BUY_AREA, canBuy ? ButtonLook::Colored : ButtonLook::Grey);
    addButtonPicture(_parts, "store_details", DETAILS_AREA, ButtonLook::Colored);
}

void StoreItemDisplay::addStarburst() {
    const std::shared_ptr<Clip> art = starburstFor(_item);
    if (!art) return;
    ArtDisplay& starburst = addArt(_parts, stillOf(art, STARBURST_SIZE));
    // The name comes from the art, so it tells which of the three banners is shown.
    starburst.setName(art->definition().name);
    center(starburst, STARBURST_MIDDLE);
}

// The back is set here rather than in the header, but it is still built before the icon and the
// texts, since members are built in the order of their declaration.
BuyCrownItemDisplay::BuyCrownItemDisplay() : _back(add<SaleItemBack>(BUNDLE_AREA.width, BUNDLE_AREA.height)) {
    setPointerMode(PointerMode::Button);
}

void BuyCrownItemDisplay::setItem(const CrownShopItemData& item) {
    _item = item;
    setName(item.sku);
    _icon.setIcon(item.salesType, iconOf(item), BUNDLE_ICON_AREA);
    _texts.removeChildren();
    addTitle(_texts, item.name, 16, BUNDLE_TITLE_AREA);
    // The amount is written as the record has it, without the rounding to whole crowns that the
    // other card uses.
    addTitle(_texts, "$" + toText(item.salePrice), 18, BUNDLE_PRICE_AREA);
}

void BuyCrownItemDisplay::update(double offset) {
    _back.update(offset);
    _icon.update(offset);
}
