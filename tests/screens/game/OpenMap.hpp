#pragma once

#include "battle/Battle.hpp"
#include "screens/RunningGame.hpp"
#include "screens/game/Game.hpp"
#include "world/MapLibrary.hpp"

inline constexpr std::string_view MAP_ID = "MAP-QA-002";

template <class Screen> Screen& current() {
    return dynamic_cast<Screen&>(*const_cast<AbstractGameState*>(GameStateManager::getInstance().currentState()));
}

inline Device::Options smallWindow() {
    Device::Options options = Device::quiet();
    options.width = PLAY_WIDTH;
    options.height = PLAY_HEIGHT;
    return options;
}

inline void openMap() {
    ProjectSettings::getInstance().powerUpTutorialCompleted = true;
    ProjectSettings::getInstance().sessionPrizesOnly = true;
    MapLibrary& maps = MapLibrary::getInstance();
    maps.currentMapSelection = maps.getMapCounterByMapDebugName(MAP_ID);
    current<FadingScreen>().leaveNowFor(GAME_STATE);
}

/// A logged-out player on the second map, at the choice of a pet.
struct OpenMap : RunningGame {
    explicit OpenMap(Device::Options options = smallWindow()) : RunningGame(std::move(options)) {
        openMap();
        EXPECT_TRUE(runUntil([this] { return has("greenDragon"); }));
        settle();
    }

    static Battle& battle() { return current<Game>().battle(); }

    /// The window is 640 by 480, so the stage has the map's units.
    void tapAt(Point point) {
        device.pointers().press(Pointers::MOUSE, point);
        device.pointers().release(Pointers::MOUSE, point);
    }

    void startWaves() {
        tap("greenDragon");
        tapAt({40, 50});
        tapAt({40, 50});
        settle();
        tap("go");
    }

    void playToTheEnd() {
        while (!battle().isOver()) battle().update(1);
        settle();
    }

    void win() {
        startWaves();
        for (int row = 0; row < ProjectSettings::rows(); ++row) {
            for (int column = 0; column < ProjectSettings::columns(); ++column)
                battle().placeTower(School::Fire, *battle().map().getGridSpot(column, row));
        }
        playToTheEnd();
    }
};
