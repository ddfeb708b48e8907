/*
 * Places a menu at a tile, lets it grow and turns taps into a selection and then a confirmation. A
 * subclass first lays out its entries in the container and then calls popIn(), which measures
 * them, fixes the box and starts the animation that update() carries on. checkClick() asks the
 * subclass for the entry at a point, and calls select() or confirm() on it. The box has its final
 * size from the start, so tests against it do not depend on the present scale.
 */
#include "hud/menus/AbstractSaleMenu.hpp"

#include "base/Numbers.hpp"
#include "drawing/SharedArt.hpp"
#include "hud/Placement.hpp"
#include "settings/Look.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>

namespace {

constexpr double CLICK_PADDING = 15;

} // namespace

AbstractSaleMenu::AbstractSaleMenu(const MenuPlace& place) : _place(place), _menuContainer(add<Container>()) {}

bool AbstractSaleMenu::checkClick(Point tap) {
    const Point point {tap.x - _box.x, tap.y - _box.y};
    if (!covers(point)) return true;
    if (_isAppearing) return false;

    PriceEntry* entry = entryAt(point);
    if (!entry) return true;
    const Point press = pressIn(*this);
    if (entry != entryAt({press.x - _box.x, press.y - _box.y})) return false; // A drag has ended here.
    if (entry != _selected) {
        // The pulse keeps changing the alpha of the selected entry, so the old one must be made
        // opaque again when it loses the selection.
        if (_selected) _selected->setAlpha(1);
        _selected = entry;
        _pulse.restart();
        select(*entry, point);
        return false;
    }
    // The entry stays selected and the menu open, so a later tap can confirm it once it has become
    // available.
    if (!entry->available()) return false;
    confirm(*entry);
    return true;
}

bool AbstractSaleMenu::covers(Point point) const {
    const double padding = paddingAt(point);
    return isInside(point, widened({0, 0, _box.width, _box.height}, padding, padding));
}

double AbstractSaleMenu::paddingAt(Point point) const {
    const bool isOnTile = tile().contains({_box.x + point.x, _box.y + point.y});
    // Either condition alone gives 0, since the choice applies to the whole "or".
    return isOnTile || ProjectSettings::getInstance().projectSize == PROJECT_LARGE ? 0 : CLICK_PADDING;
}

void AbstractSaleMenu::update() {
    if (_isAppearing) appear();
    if (_selected) _selected->setAlpha(_pulse.step());
}

double AbstractSaleMenu::highestTop(double width) const {
    const double left = leftFor(width);
    double top = ProjectSettings::tilesTopY();
    // Only covers that overlap the menu sideways count, and touching edges do not. A cover from x
    // 0 to 100 with its bottom at 60 holds down a menu whose left edge is 80, but not one whose
    // left edge is 100.
    for (const Rect& cover : _place.covers)
        if (cover.right() > left && cover.x < left + width) top = std::max(top, cover.bottom());
    return top;
}

bool AbstractSaleMenu::fitsAbove(double width, double height) const {
    return tile().y - height >= highestTop(width);
}

bool AbstractSaleMenu::fitsBelow(double height) const {
    return tile().bottom() + height <= ProjectSettings::tilesBottomY();
}

void AbstractSaleMenu::popIn(double heightAboveTile) {
    const Rect entries = _menuContainer.ownBounds();
    // Below the tile the menu may still have to move further down, when the covers reach lower
    // than the tile does.
    const double top = fitsAbove(entries.width, heightAboveTile) ? tile().y - heightAboveTile
                                                                 : std::max(tile().bottom(), highestTop(entries.width));
    _box = {leftFor(entries.width), top, entries.width, entries.height};
    _isAppearing = true;
    showAtScale(0.01);
}

void AbstractSaleMenu::appear() {
    // The flag goes by the old percentage, so it is cleared in a frame that starts at 99 or more,
    // which sets exactly 100. Before that each step covers half of the rest plus 1, such as 0 to
    // 51, and the 1 keeps it from stalling.
    _isAppearing = _appearPercent + 1 < 100;
    _appearPercent = _isAppearing ? _appearPercent + halved(100 - _appearPercent) + 1 : 100;
    showAtScale(_appearPercent / 100.);
}

void AbstractSaleMenu::showAtScale(double scale) {
    _menuContainer.setScale(scale);
    // The left edge is worked out for the present width, so a menu near the side of the screen
    // stays inside it in every frame. Vertically it grows from the middle of the box.
    _menuContainer.setPosition(leftFor(_box.width * scale), _box.y + centerOffset(_box.height, _box.height * scale));
}

double AbstractSaleMenu::leftFor(double width) const {
    const double centered = tile().x + centerOffset(tile().width, width);
    // A menu 120 wide at a tile 40 wide at x 0 would start at -40 and is moved to 0. The right
    // limit is applied last, so a menu wider than the screen would stick out on the left.
    return std::min(std::max(centered, 0.), ProjectSettings::defaultWidth() - width);
}

BitmapDisplay& AbstractSaleMenu::addRangeCircle(const std::shared_ptr<Clip>& art) {
    const auto circle = std::make_shared<ArtDisplay>(stillOf(art));
    circle->setName("range");
    circle->setPointerMode(PointerMode::None);
    circle->setVisible(false);
    // Taking the container's index puts the circle directly beneath the entries and above circles
    // added earlier.
    addChildAt(circle, indexOf(_menuContainer));
    return *circle;
}

void AbstractSaleMenu::showRange(BitmapDisplay& circle, double diameter) const {
    // At a zoom of 1.5 a diameter of 100 becomes 150. The size has to be set before the circle is
    // centred.
    circle.setWidth(diameter * _place.zoom);
    circle.setHeight(diameter * _place.zoom);
    centerIn(circle, tile());
    circle.setVisible(true);
}
