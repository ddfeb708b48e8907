#include "hud/menus/PriceEntry.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "hud/HudArt.hpp"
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

Picture priceText(int price, std::uint32_t rgb) {
    const bool isSmallScreen = ProjectSettings::getInstance().projectSize == PROJECT_SMALL;
    return menuText(toText(price), isSmallScreen ? 15.5 : 14, rgb, rgb == REFUND ? Rim::Yes : Rim::No);
}

} // namespace

PriceEntry::PriceEntry(std::string_view name, Picture icon, Tag tag, int price)
    : _tag(tag), _price(price), _available(tag == Tag::Refund) {
    BrackleLibraryProxy& library = BrackleLibraryProxy::getInstance();
    setName(name);
    setPointerMode(PointerMode::Button);

    const double iconHeight = addPicture(*this, std::move(icon)).height();
    _unavailableMark = &addPicture(*this, pictureOf(library.purchaseUnavailableIcon()));
    _unavailableMark->setName("unavailable");
    _unavailableMark->setVisible(false);

    BitmapDisplay& field = addPicture(*this, pictureOf(library.priceField()));
    field.setY(pixelsRound(iconHeight) - halved(pixelsRound(field.height())));
    field.setVisible(tag != Tag::None);

    _priceText = &addPicture(*this, nullptr, {PRICE_ON_TAG.x, field.y() + PRICE_ON_TAG.y});
    if (tag != Tag::None) _priceText->setBitmap(priceText(price, tag == Tag::Refund ? REFUND : AFFORDABLE));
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
    if (_tag != Tag::Cost) return;
    const bool isAffordable = silver >= _price;
    _available = isAffordable && !building;
    _unavailableMark->setVisible(!_available);
    _priceText->setBitmap(priceText(_price, isAffordable ? AFFORDABLE : TOO_DEAR));
}
