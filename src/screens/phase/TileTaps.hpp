#pragma once

#include "base/Event.hpp"
#include "base/Geometry.hpp"

#include <functional>
#include <string_view>

class AbstractMapTile;
class IGameHost;
class Map;

/// The sound of a tap on a tile where nothing can be done.
inline constexpr std::string_view SOUND_DENY = "locationDeny";

/// The tile under a point of the map, or null outside the grid.
const AbstractMapTile* tileAt(const Map& map, Point point);

struct TileTapOptions {
    /// Is offered each tap that the heads-up display has not used. When it returns true, the tap selects no tile.
    std::function<bool(Point point)> intercept {};
    /// Whether a tap on the pet or on a road hides the cursor, or leaves it where it was.
    bool hidesCursor = true;
    /// Whether a guardian can be dragged to another tile.
    bool allowsMoves = true;
};

/// Turns taps and drags on the map into tile menus, and the menus' confirmations into commands to the battle.
///
/// From its construction until stop() it listens to the game's taps and holds the four tower callbacks of the heads-up
/// display. Every tap goes to the display first, so its buttons work too.
class TileTaps {
public:
    TileTaps(IGameHost& game, TileTapOptions options);
    TileTaps(const TileTaps&) = delete;
    TileTaps& operator=(const TileTaps&) = delete;

    /// Lets the cursor follow a drag. Call it once a frame.
    void update();
    /// Stops listening, takes the callbacks off the display, and removes its menu and cursor. It may be called twice.
    void stop();

    /// The tile that the open menu works on, or null.
    const AbstractMapTile* selectedTile() const { return _selected; }

private:
    void setCallbacks();
    void press(Point point);
    void abandonDrag();
    void tap(Point point);
    void deselect();
    void showSelection();

    IGameHost& _game;
    TileTapOptions _options;
    const AbstractMapTile* _selected = nullptr;
    /// The guardian's tile on which a drag began. It stays after a refused drop, until the selection is cleared.
    const AbstractMapTile* _moving = nullptr;
    bool _isDragging = false;
    Listenings _listenings;
};
