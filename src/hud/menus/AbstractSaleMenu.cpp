#include "hud/menus/AbstractSaleMenu.hpp"

#include "base/Numbers.hpp"
#include "drawing/SharedArt.hpp"
#include "hud/Placement.hpp"
#include "settings/Look.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>

AbstractSaleMenu::AbstractSaleMenu(const Rect& area) : _tile(area), _menuContainer(add<Container>()) {}

Rect AbstractSaleMenu::tileAt(Point corner) {
    return {corner.x, corner.y, ProjectSettings::tileSize(), ProjectSettings::tileSize()};
}

double AbstractSaleMenu::clickPadding() {
    return ProjectSettings::getInstance().projectSize == PROJECT_LARGE ? 0 : 15;
}

bool AbstractSaleMenu::checkClick(Point tap) {
    const Point point {tap.x - _box.x, tap.y - _box.y};
    if (!covers(point)) return true;
    if (_isAppearing) return false;

    PriceEntry* entry = entryAt(point);
    if (!entry) return true;
    if (entry != _selected) {
        if (_selected) _selected->setAlpha(1);
        _selected = entry;
        _pulse.restart();
        select(*entry, point);
        return false;
    }
    if (!entry->available()) return false;
    confirm(*entry);
    return true;
}

bool AbstractSaleMenu::covers(Point point) const {
    return isInside(point, widened({0, 0, _box.width, _box.height}, clickPadding(), clickPadding()));
}

void AbstractSaleMenu::update() {
    if (_isAppearing) appear();
    if (_selected) _selected->setAlpha(_pulse.step());
}

bool AbstractSaleMenu::fitsAbove(double height) const {
    return _tile.y - height >= ProjectSettings::tilesTopY();
}

void AbstractSaleMenu::popIn(double heightAboveTile) {
    const Rect entries = _menuContainer.ownBounds();
    const double top = fitsAbove(heightAboveTile) ? _tile.y - heightAboveTile : _tile.bottom();
    _box = {leftFor(entries.width), top, entries.width, entries.height};
    _isAppearing = true;
    showAtScale(0.01);
}

void AbstractSaleMenu::appear() {
    _isAppearing = _appearPercent + 1 < 100;
    _appearPercent = _isAppearing ? _appearPercent + halved(100 - _appearPercent) + 1 : 100;
    showAtScale(_appearPercent / 100.);
}

void AbstractSaleMenu::showAtScale(double scale) {
    _menuContainer.setScale(scale);
    _menuContainer.setPosition(leftFor(_box.width * scale), _box.y + centerOffset(_box.height, _box.height * scale));
}

double AbstractSaleMenu::leftFor(double width) const {
    const double centered = _tile.x + centerOffset(_tile.width, width);
    return std::min(std::max(centered, 0.), ProjectSettings::defaultWidth() - width);
}

BitmapDisplay& AbstractSaleMenu::addRangeCircle(const std::shared_ptr<Clip>& art) {
    const auto circle = std::make_shared<ArtDisplay>(stillOf(art));
    circle->setName("range");
    circle->setPointerMode(PointerMode::None);
    circle->setVisible(false);
    addChildAt(circle, indexOf(_menuContainer));
    return *circle;
}

void AbstractSaleMenu::showRange(BitmapDisplay& circle, double diameter) const {
    circle.setWidth(diameter);
    circle.setHeight(diameter);
    centerIn(circle, _tile);
    circle.setVisible(true);
}
