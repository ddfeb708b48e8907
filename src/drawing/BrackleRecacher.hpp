#pragma once

#include "drawing/IRecacher.hpp"
#include "platform/display/Clip.hpp"

#include <functional>
#include <string>
#include <vector>

/// Draws what the game takes from the bitmap cache without asking whether it is there: the icons of the schools and the
/// frames of the player's pets.
class BrackleRecacher : public IRecacher {
public:
    struct Pet {
        std::string artName;        // Its key in the cache.
        std::shared_ptr<Clip> clip; // None: not loaded yet.
    };
    using TowerIcons = std::function<std::shared_ptr<Clip>(std::string_view school)>; // From the asset registry.
    using Pets = std::function<std::vector<Pet>()>;                                   // From the player's data.

    BrackleRecacher(TowerIcons towerIcons, Pets pets) : _towerIcons(std::move(towerIcons)), _pets(std::move(pets)) {}

    void cacheTowerIcons(); // Under the schools' names, and "pet".
    void recache() override;

private:
    TowerIcons _towerIcons;
    Pets _pets;
};
