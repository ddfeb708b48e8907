/*
 * Turns a map's running number across all worlds into a world and a place, and writes that to the
 * present user's record through a short-lived LastPlayedMapTracker. Map selection is thus moved
 * through the record alone, and nothing is returned to the caller.
 */
#include "player/maps/MapProgress.hpp"

#include "player/maps/LastPlayedMapTracker.hpp"
#include "player/session/LoginInformation.hpp"
#include "world/MapLibrary.hpp"

#include <algorithm>
#include <ranges>
#include <string>

namespace {

void selectMap(int index) {
    LastPlayedMapTracker tracker(LoginInformation::getInstance().userName());
    // With four maps in a world, index 9 is world 2, map 1.
    tracker.setLastPlayed(index / MAPS_PER_WORLD, index % MAPS_PER_WORLD);
}

} // namespace

bool MapProgress::isWorldPurchased(const World& world) {
    if (!world.purchaseable) return true;
    return std::ranges::any_of(LoginInformation::getInstance().inventory(), [&](const GameInventoryItemData& item) {
        return item.sku.find(world.worldId) != std::string::npos;
    });
}

void MapProgress::selectNextMap(std::string_view debugName) {
    const MapLibrary& library = MapLibrary::getInstance();
    const int next = library.getMapCounterByMapDebugName(debugName) + 1;
    // Counters start at 0, so of 12 maps the last has 11, and 12 leads on to the search for a
    // world to buy.
    if (next < library.mapCount()) {
        selectMap(next);
        return;
    }
    for (const World& world : std::views::reverse(library.worlds())) {
        if (isWorldPurchased(world)) continue;
        selectMap(library.getMapCounterByMapDebugName(world.maps.front()->debugName()));
        return;
    }
}

void MapProgress::setNewSelectedMap(std::string_view mapName) {
    selectMap(MapLibrary::getInstance().getMapCounterByMapName(mapName));
}
