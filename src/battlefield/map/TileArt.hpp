#pragma once

#include "base/Geometry.hpp"
#include "platform/display/Clip.hpp"
#include "world/Map.hpp"

#include <memory>
#include <optional>
#include <vector>

/// A piece of a map's art and where its top left corner lies. The battlefield and the previews are both made of these.
struct TileArt {
    std::shared_ptr<Clip> clip;
    Point place;
};

/// All tiles, row by row from the top.
std::vector<const AbstractMapTile*> allTiles(const Map& map);
Point cornerOf(const AbstractMapTile& tile);

TileArt pathArt(const Map& map, const PathMapTile& tile);
/// Empty for bare ground and for a prop that the world's art lacks.
std::optional<TileArt> sceneryArt(const Map& map, const EmptyMapTile& tile);
TileArt doorArt(const PathStartMapTile& door);
TileArt bowlArt(const PathEndMapTile& bowl);
