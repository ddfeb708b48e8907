#pragma once

#include "battle/ArtMeasures.hpp"
#include "battle/BattleObserver.hpp"
#include "settings/ProjectSettings.hpp"

#include <vector>

class Map;
class Random;

inline constexpr int TILE_SIZE = ProjectSettings::tileSize();

/// A point of the map, in whole layout units. Monsters and guardians are placed by the top-left corner of their tile.
struct Spot {
    int x = 0;
    int y = 0;

    bool operator==(const Spot&) const = default;
};

constexpr int squaredDistance(Spot a, Spot b) {
    return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);
}

/// Whether the distance, with its fraction cut off, is at most this radius.
constexpr bool isWithin(Spot a, Spot b, int radius) {
    return squaredDistance(a, b) < (radius + 1.0) * (radius + 1.0);
}

enum class Facing { Left, Right };

/// What all parts of one battle share.
struct Arena {
    const Map& map;
    Random& random;
    ArtMeasures art {};
    std::vector<BattleObserver*> observers {};
    int lastId = 0;

    /// Every monster, guardian, shot and crater gets an id of its own, which never comes again in this battle.
    int newId() { return ++lastId; }

    template <class... Parameters, class... Arguments>
    void tell(void (BattleObserver::*moment)(Parameters...), const Arguments&... arguments) const {
        for (BattleObserver* observer : observers) (observer->*moment)(arguments...);
    }
};
