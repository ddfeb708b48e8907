#pragma once

#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <cstddef>
#include <span>
#include <vector>

class EmptyMapTile;
class PathMapTile;
/// A guardian of the battle. A tile only remembers which one stands on it.
class Tower;

enum class TileKind { Empty, Path, Crossroad, Door, Bowl };

/// One place of a map's grid. Tiles hold no art, and they live as long as their map.
class AbstractMapTile {
public:
    virtual ~AbstractMapTile() = default;
    AbstractMapTile(const AbstractMapTile&) = delete;
    AbstractMapTile& operator=(const AbstractMapTile&) = delete;

    TileKind kind() const { return _kind; }
    bool isPath() const { return _kind != TileKind::Empty; }
    int column() const { return _column; }
    int row() const { return _row; }
    /// The left edge, in layout units.
    int x() const { return ProjectSettings::tilesLeftX() + _column * ProjectSettings::tileSize(); }
    /// The top edge, in layout units.
    int y() const { return ProjectSettings::tilesTopY() + _row * ProjectSettings::tileSize(); }

    /// Whether a guardian may be built here.
    bool available() const { return !isPath() && !hasTower() && !hasPetTower(); }
    /// Whether a guardian other than the pet stands here.
    bool hasTower() const { return _tower != nullptr; }
    bool hasPetTower() const { return _hasPetTower; }
    /// It is null on a free tile, on a path and under the pet.
    Tower* tower() const { return _tower; }

    /// Returns null for a path tile.
    EmptyMapTile* asEmpty();
    const EmptyMapTile* asEmpty() const;
    /// Returns null for an empty tile.
    const PathMapTile* asPath() const;

    /// Undoes whatever a game has changed.
    virtual void reset() {}

protected:
    AbstractMapTile(TileKind kind, int column, int row) : _kind(kind), _column(column), _row(row) {}

    Tower* _tower = nullptr;
    bool _hasPetTower = false;

private:
    TileKind _kind;
    int _column;
    int _row;
};

/// Ground to build on. Whatever is put on it removes its scenery until the map is restarted.
class EmptyMapTile final : public AbstractMapTile {
public:
    EmptyMapTile(int column, int row, int scenery) : AbstractMapTile(TileKind::Empty, column, row), _scenery(scenery) {}

    /// The tileset's prop that the layout puts here, 1 to 9, or 0 for bare ground.
    int scenery() const { return _scenery; }
    bool showsScenery() const { return _scenery > 0 && !_wasBuiltOn; }

    /// The caller makes sure that the tile is available.
    void addTower(Tower& tower);
    /// Takes a quarter of the pet. The caller makes sure that the tile is available.
    void addPetTower();
    /// Frees the tile of a guardian or the pet.
    void removeTower();
    void reset() override;

private:
    int _scenery;
    bool _wasBuiltOn = false;
};

/// The picture of a piece of road. Corners, meeting points, crossroads, doors and the bowl have the intersection.
enum class PathPiece { Horizontal, Vertical, Intersection };

/// A piece of road or a crossroad, and the base of doors and the bowl.
class PathMapTile : public AbstractMapTile {
public:
    PathMapTile(TileKind kind, int column, int row) : AbstractMapTile(kind, column, row) {}

    bool isCrossroad() const { return kind() == TileKind::Crossroad; }
    /// The steps of the shortest way to the bowl.
    int distanceToEnd() const { return _distanceToEnd; }
    PathPiece displayType() const;

    /// A crossroad has one for each branch, the bowl none, and every other tile one.
    int numberOfNextTiles() const { return static_cast<int>(_next.size()); }
    /// On a crossroad the index chooses the branch, from 0; other tiles ignore it. Returns null where there is none.
    const PathMapTile* getNextTile(int index = 0) const {
        if (!isCrossroad()) index = 0;
        return index >= 0 && index < numberOfNextTiles() ? _next[static_cast<std::size_t>(index)] : nullptr;
    }
    /// The tiles that lead here. A door has none.
    std::span<const PathMapTile* const> previousTiles() const;

private:
    friend class PathLinker;

    std::vector<PathMapTile*> _next;
    std::vector<PathMapTile*> _previous;
    int _distanceToEnd = 0;
};

/// A door through which monsters come.
class PathStartMapTile final : public PathMapTile {
public:
    PathStartMapTile(int column, int row) : PathMapTile(TileKind::Door, column, row) {}
};

/// The food bowl, where all roads end.
class PathEndMapTile final : public PathMapTile {
public:
    PathEndMapTile(int column, int row) : PathMapTile(TileKind::Bowl, column, row) {}

    /// The portions that are left.
    int health() const { return _health; }
    void subtractHealth() { _health = std::max(_health - 1, 0); }
    void restoreHealth() { _health = ProjectSettings::playerHealth(); }

    bool shieldActive() const { return _shieldActive; }
    void setShieldActive(bool active) { _shieldActive = active; }

    void reset() override;

private:
    int _health = ProjectSettings::playerHealth();
    bool _shieldActive = false;
};
