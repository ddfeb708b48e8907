#pragma once

#include "battlefield/sprites/SheetStore.hpp"
#include "battlefield/sprites/Sprite.hpp"
#include "world/MapTiles.hpp"

/// The bowl on its napkin. A biscuit hops out whenever the food gets less, and the napkin glows under the shield.
class FoodBowl : public Container {
public:
    FoodBowl(SheetStore& sheets, const PathEndMapTile& tile);

    int food() const { return _food; }
    /// Moves on by one frame, whatever the speed of play is.
    void update(int food, bool isShielded);

private:
    Sprite& _napkin;
    Sprite& _glowingNapkin;
    Sprite& _bowl;
    int _food = ProjectSettings::playerHealth();
    int _age = 0;
};
