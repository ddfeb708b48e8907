#pragma once

#include "battlefield/map/Door.hpp"
#include "battlefield/map/FoodBowl.hpp"

#include <vector>

class Battle;

/// The map of a battle: ground, roads, scenery, doors with their badges, and the bowl. The layers own what is shown.
class MapView {
public:
    struct Layers {
        Container& ground;
        /// What stands on the map shares its rows with the guardians.
        RowContainer& standing;
        Container& badges;
    };
    MapView(SheetStore& sheets, const Battle& battle, const Layers& layers);

    void update(double step);

private:
    struct Scenery {
        const AbstractMapTile* tile;
        Sprite* sprite;
    };

    const Battle& _battle;
    std::vector<Scenery> _scenery;
    std::vector<Door> _doors;
    FoodBowl* _bowl;
};
