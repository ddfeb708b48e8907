#pragma once

#include "battle/Tower.hpp"

#include <memory>
#include <string_view>

class Clip;

/// The selected pet as a guardian, without a bought upgrade.
PetChoice selectedPetChoice();
/// The upgrade that the player has bought for this map, if it would raise the selected pet.
PetUpgrade boughtPetUpgrade(const Map& map);
/// The art of the selected pet. While that is not loaded, it is the art of the default pet of its school.
std::shared_ptr<Clip> selectedPetArt();
/// The phase with which an attempt at a map begins: the placement of the pet, or the choice of one.
std::string_view firstPetPhase();
