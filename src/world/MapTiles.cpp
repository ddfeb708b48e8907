/*
 * Answers what a tile is and how its road looks, from its stored kind and its links.
 */
#include "world/MapTiles.hpp"

const EmptyMapTile* AbstractMapTile::asEmpty() const {
    return isPath() ? nullptr : static_cast<const EmptyMapTile*>(this);
}

const PathMapTile* AbstractMapTile::asPath() const {
    return isPath() ? static_cast<const PathMapTile*>(this) : nullptr;
}

PathPiece PathMapTile::displayType() const {
    // A tile where two roads meet has two previous tiles.
    if (kind() != TileKind::Path || _previous.size() != 1 || _next.empty()) return PathPiece::Intersection;
    const PathMapTile& from = *_previous.front();
    const PathMapTile& to = *_next.front();
    if (from.row() == to.row()) return PathPiece::Horizontal;
    if (from.column() == to.column()) return PathPiece::Vertical;
    return PathPiece::Intersection;
}

std::span<const PathMapTile* const> PathMapTile::previousTiles() const {
    // PathLinker also links a road that points at a door, so _previous may hold tiles here.
    if (kind() == TileKind::Door) return {};
    return _previous;
}
