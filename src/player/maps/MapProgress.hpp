#pragma once

#include <string_view>

struct World;

/// What the present user may play, and where map selection opens next.
namespace MapProgress {

/// A free world is always owned. One that is sold is owned when the code of an item in the inventory contains its id.
bool isWorldPurchased(const World& world);

/// Has map selection open on the map after this one. After the last map it opens on the last world that is still to be
/// bought; when there is none, it stays where it was.
void selectNextMap(std::string_view debugName);
/// Has map selection open on the map with this name, as findMapsUnlocked() of MapLibrary gives it.
void setNewSelectedMap(std::string_view mapName);

} // namespace MapProgress
