/*
 * Stacks an icon, a hidden mark for unavailability, a price field and the price's text into one
 * menu entry. The tag given at construction decides the colour of the price and whether the entry
 * starts out available. Later only checkAvailability changes that state, and it redraws the text
 * because drawPrice reads the affordability anew each time.
 */
#include "hud/menus/PriceEntry.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "hud/Placement.hpp"
#include "hud/menus/MenuArt.hpp"
#include "settings/Look.hpp"
#include "settings/ProjectSettings.hpp"

#include <cstdint>
#include <utility>

namespace {

constexpr std::uint32_t AFFORDABLE = 0x000000;
constexpr std::uint32_t TOO_DEAR = 0xFF0000;
constexpr std::uint32_t REFUND = 0x00FF00;
constexpr Point PRICE_ON_TAG {15, -1};
constexpr double PRICE_SIZE = 14;
constexpr double PRICE_SIZE_ON_SMALL_SCREEN = 15.5;

} // namespace

PriceEntry::PriceEntry(std::string_view name, PictureSource icon, Tag tag, int price)
    : _tag(tag), _price(price), _available(tag == Tag::Refund) {
    BrackleLibraryProxy& library = artLibrary();
    setName(name);
    setPointerMode(PointerMode::Button);

    const double iconHeight = addArt(*this, std::move(icon)).height();
    _unavailableMark = &addArt(*this, library.purchaseUnavailableIcon());
    _unavailableMark->setName("unavailable");
    _unavailableMark->setVisible(false);

    BitmapDisplay& field = addArt(*this, library.priceField());
    // Centres the field on the icon's lower edge: with an icon 40 high and a field 16 high, y is
    // 40 - 8 = 32.
    field.setY(pixelsRound(iconHeight) - halved(pixelsRound(field.height())));
    field.setVisible(tag != Tag::None);

    _priceText = &addArt(*this, [this] { return drawPrice(); }, {PRICE_ON_TAG.x, field.y() + PRICE_ON_TAG.y});
}

Picture PriceEntry::drawPrice() const {
    if (_tag == Tag::None) return nullptr;
    const bool isSmallScreen = ProjectSettings::getInstance().projectSize == PROJECT_SMALL;
    const double size = isSmallScreen ? PRICE_SIZE_ON_SMALL_SCREEN : PRICE_SIZE;
    if (_tag == Tag::Refund) return menuText(toText(_price), size, REFUND, Rim::Yes);
    return menuText(toText(_price), size, _isAffordable ? AFFORDABLE : TOO_DEAR);
}

Rect PriceEntry::ownBounds() const {
    Rect bounds;
    for (int i = 0; i < childCount(); ++i) {
        const DisplayObject& child = *childAt(i);
        if (&child != _priceText) bounds = bounds.united(areaOf(child));
    }
    return bounds;
}

void PriceEntry::checkAvailability(int silver, bool building) {
    // Refunds and entries without a tag keep the availability that the constructor gave them.
    if (_tag != Tag::Cost) return;
    _isAffordable = silver >= _price;
    // Silver equal to the price is enough. While the tower is being built, an affordable price
    // stays black although the entry is marked unavailable.
    _available = _isAffordable && !building;
    _unavailableMark->setVisible(!_available);
    _priceText->redraw();
}
