#pragma once

#include "battlefield/map/WaveCounter.hpp"
#include "battlefield/sprites/SheetStore.hpp"
#include "widgets/RowContainer.hpp"
#include "world/MapTiles.hpp"

/// A door with its swirl, and the badge over it. The two lie in different layers, which own them.
class Door {
public:
    Door(SheetStore& sheets, const PathStartMapTile& tile, RowContainer& standing, Container& badges);

    void update(double step, int wavesLeft);

private:
    Sprite* _door;
    WaveCounter* _badge;
    double _age = 0;
};
