#pragma once

#include "drawing/cache/IRecacher.hpp"
#include "platform/display/Clip.hpp"

#include <functional>
#include <string>
#include <vector>

/// Draws the pictures that the game expects in the bitmap cache without checking: the icons of the schools and the
/// frames of the player's pets.
class BrackleRecacher : public IRecacher {
public:
    struct Pet {
        std::string artName;        // The pet's key in the cache.
        std::shared_ptr<Clip> clip; // Null while the art is not loaded.
    };
    /// Returns a school's icon from the asset registry.
    using TowerIcons = std::function<std::shared_ptr<Clip>(std::string_view school)>;
    /// Returns the player's pets.
    using Pets = std::function<std::vector<Pet>()>;

    BrackleRecacher(TowerIcons towerIcons, Pets pets) : _towerIcons(std::move(towerIcons)), _pets(std::move(pets)) {}

    /// Caches the icons under the names of their schools, and the pet's icon under "pet".
    void cacheTowerIcons();
    void recache() override;

private:
    TowerIcons _towerIcons;
    Pets _pets;
};
