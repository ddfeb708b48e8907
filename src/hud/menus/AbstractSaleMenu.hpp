#pragma once

#include "hud/menus/PriceEntry.hpp"
#include "widgets/Pulse.hpp"

#include <memory>
#include <vector>

class Clip;

/// Where a menu opens, in the units of the screen.
struct MenuPlace {
    /// The tile, or the block of tiles, that the menu is about.
    Rect tile;
    /// How many times its usual size the map has.
    double zoom = 1;
    /// What lies over the upper rows of the map and would cover a menu. Empty areas count for nothing.
    std::vector<Rect> covers {};
};

/// A menu that pops up at a tile. It lives for one opening. The first tap on an entry selects it and lets it pulse; a
/// second tap confirms it, if it is available.
///
/// It is laid out in the units of the screen, so it has its usual size and place there when the map is zoomed.
class AbstractSaleMenu : public Container {
public:
    /// Handles a tap and returns whether the menu should close. A tap beside it always closes it; taps on it do nothing
    /// while it pops in.
    bool checkClick(Point tap);
    /// Marks what the silver covers. The selection stays.
    virtual void checkTowerAvailability(int silver) = 0;
    /// Moves on by one frame, whatever the speed of the game.
    virtual void update();
    /// Whether it can stay open when the map has this zoom.
    virtual bool suitsZoom(double zoom) const { return zoom == _place.zoom; }

protected:
    explicit AbstractSaleMenu(const MenuPlace& place);

    /// Holds the entries. Only they grow when the menu pops in.
    Container& menuContainer() const { return _menuContainer; }
    const Rect& tile() const { return _place.tile; }
    /// Where the entries stand at their full size.
    const Rect& box() const { return _box; }
    bool isAppearing() const { return _isAppearing; }

    /// Whether there is room for something of this size between the tile and what lies at the top of the screen.
    bool fitsAbove(double width, double height) const;
    /// Whether there is room for something of this height between the tile and the buttons under the map.
    bool fitsBelow(double height) const;
    /// Starts to pop in, once the entries are laid out: this far above the tile, or else right below it.
    void popIn(double heightAboveTile);
    /// Adds a hidden circle under the entries.
    BitmapDisplay& addRangeCircle(const std::shared_ptr<Clip>& art);
    /// Shows a circle around the middle of the tile. The diameter is in the units of the map.
    void showRange(BitmapDisplay& circle, double diameter) const;

    // The points of these functions are relative to the corner of the box.

    /// How far beside an entry a tap at this point still counts. A large screen needs no such help, and whoever taps
    /// the tile again does not mean the entry beside it.
    double paddingAt(Point point) const;
    /// Whether a tap is on the menu. By default that is the box with its padding.
    virtual bool covers(Point point) const;
    /// The entry for a tap on the menu, or null between the entries.
    virtual PriceEntry* entryAt(Point point) const = 0;
    /// Shows what belongs to an entry that has just been selected by a tap at this point.
    virtual void select(PriceEntry& entry, Point point) = 0;
    virtual void confirm(PriceEntry& entry) = 0;

private:
    void appear();
    void showAtScale(double scale);
    double leftFor(double width) const;
    /// Where everything ends that would cover a menu of this width.
    double highestTop(double width) const;

    const MenuPlace _place;
    Rect _box;
    Container& _menuContainer;
    bool _isAppearing = false;
    int _appearPercent = 0;
    PriceEntry* _selected = nullptr;
    Pulse _pulse;
};
