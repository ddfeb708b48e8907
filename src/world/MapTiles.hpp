#pragma once

#include "settings/ProjectSettings.hpp"

#include <cstddef>
#include <span>
#include <vector>

class EmptyMapTile;
class PathMapTile;

enum class TileKind { Empty, Path, Crossroad, Door, Bowl };

/// One place of a map's grid. Tiles never change: what stands on them in a game is known to the battle.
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

    /// Returns null for a path tile.
    const EmptyMapTile* asEmpty() const;
    /// Returns null for an empty tile.
    const PathMapTile* asPath() const;

protected:
    AbstractMapTile(TileKind kind, int column, int row) : _kind(kind), _column(column), _row(row) {}

private:
    TileKind _kind;
    int _column;
    int _row;
};

/// Ground to build on.
class EmptyMapTile final : public AbstractMapTile {
public:
    EmptyMapTile(int column, int row, int scenery) : AbstractMapTile(TileKind::Empty, column, row), _scenery(scenery) {}

    /// The tileset's prop that the layout puts here, 1 to 9, or 0 for bare ground.
    int scenery() const { return _scenery; }

private:
    int _scenery;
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

    std::vector<const PathMapTile*> _next;
    std::vector<const PathMapTile*> _previous;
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
};
