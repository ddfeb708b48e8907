#include "player/maps/MapProgress.hpp"

#include "platform/device/Device.hpp"
#include "player/maps/LastPlayedMapTracker.hpp"
#include "player/session/LoginInformation.hpp"
#include "world/Definitions.hpp"
#include "world/MapLibrary.hpp"

#include <gtest/gtest.h>

#include <string>
#include <utility>
#include <vector>

namespace {

TEST(MapProgress, MapSelectionMovesOnAndEndsAtAWorldThatIsStillForSale) {
    const Device device(Device::quiet());
    loadDefinitions();
    LoginInformation& login = LoginInformation::getInstance();
    login.setUserName("ann");
    const auto place = [] {
        const LastPlayedMapTracker tracker("ann");
        return std::pair(tracker.lastPlayedWorld(), tracker.lastPlayedMap());
    };

    const MapLibrary& library = MapLibrary::getInstance();
    const std::string lastMap = library.mapDebugNames().back();
    std::vector<int> soldWorlds;
    std::vector<GameInventoryItemData> allWorlds;
    for (const World& world : library.worlds()) {
        if (!world.purchaseable) continue;
        soldWorlds.push_back(static_cast<int>(&world - library.worlds().data()));
        allWorlds.push_back({.sku = world.worldId});
    }
    const GameInventoryItemData lastWorld {.sku = allWorlds.back().sku + "-SALE"};

    const struct {
        std::string finished;
        std::vector<GameInventoryItemData> owned;
        std::pair<int, int> place;
    } cases[] {
        {"MAP-QA-002", {}, {0, 2}},
        {"MAP-QA-004", {}, {1, 0}},
        {"no such map", {}, {0, 1}},
        {lastMap, {}, {soldWorlds.back(), 0}},
        {lastMap, {lastWorld, {.sku = "MW-WORLD"}}, {soldWorlds.end()[-2], 0}},
        {lastMap, allWorlds, {3, 3}},
    };
    for (const auto& one : cases) {
        LastPlayedMapTracker("ann").setLastPlayed(3, 3);
        login.forceInventory(one.owned);
        MapProgress::selectNextMap(one.finished);
        EXPECT_EQ(place(), one.place) << one.finished << " with " << one.owned.size() << " items";
    }

    MapProgress::setNewSelectedMap(library.mapAt(9)->mapName());
    EXPECT_EQ(place(), std::pair(2, 1));
}

} // namespace
