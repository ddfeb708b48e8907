/*
 * Finds the clip for a piece of the map and works out where its top left corner goes. One helper
 * centres the clip across its tile, and the callers differ in the height they pass: paths are
 * centred, scenery stands on the lower edge, and doors and the bowl start at fixed offsets above
 * the tile.
 */
#include "battlefield/map/TileArt.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Common.hpp"

#include <cmath>

using namespace Field;

namespace {

constexpr double DOOR_TOP = -17;
constexpr double BOWL_TOP = -38;
constexpr double BOWL_SHIFT = 1;

TileArt centredOn(const AbstractMapTile& tile, std::shared_ptr<Clip> clip, double top) {
    // Art wider than the tile sticks out on both sides: 10 units too wide gives -5. Rounding down
    // keeps the offset whole, so 11 units too wide gives -6.
    const double left = std::floor((TILE - clip->ownBounds().width) / 2);
    return {std::move(clip), {tile.x() + left, tile.y() + top}};
}

std::string_view nameOf(PathPiece piece) {
    if (piece == PathPiece::Intersection) return "intersection";
    return piece == PathPiece::Horizontal ? "horizontal" : "vertical";
}

} // namespace

std::vector<const AbstractMapTile*> allTiles(const Map& map) {
    std::vector<const AbstractMapTile*> tiles;
    for (int row = 0; row < ProjectSettings::rows(); ++row)
        for (int column = 0; column < ProjectSettings::columns(); ++column)
            tiles.push_back(map.getGridSpot(column, row));
    return tiles;
}

Point cornerOf(const AbstractMapTile& tile) {
    return {static_cast<double>(tile.x()), static_cast<double>(tile.y())};
}

TileArt pathArt(const Map& map, const PathMapTile& tile) {
    std::shared_ptr<Clip> clip = artLibrary().getMapPath(map.tileset(), nameOf(tile.displayType()));
    // The height must be read before the clip is moved into the call below.
    const double top = std::floor((TILE - clip->ownBounds().height) / 2);
    return centredOn(tile, std::move(clip), top);
}

std::optional<TileArt> sceneryArt(const Map& map, const EmptyMapTile& tile) {
    if (tile.scenery() == 0) return std::nullopt;
    std::shared_ptr<Clip> clip = artLibrary().getMapTile(map.tileset(), tile.scenery());
    if (!clip) return std::nullopt;
    // Art taller than the tile gives a negative top, so it rises above the tile while its foot
    // stays on the lower edge.
    const double top = TILE - clip->ownBounds().height;
    return centredOn(tile, std::move(clip), top);
}

TileArt doorArt(const PathStartMapTile& door) {
    return centredOn(door, artLibrary().enemyDoor(), DOOR_TOP);
}

TileArt bowlArt(const PathEndMapTile& bowl) {
    TileArt art = centredOn(bowl, artLibrary().foodBowl(), BOWL_TOP);
    art.place.x += BOWL_SHIFT;
    return art;
}
