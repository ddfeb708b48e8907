#pragma once

#include "screens/title/PetBox.hpp"
#include "screens/title/PlayerBox.hpp"

/// The player's box and the pet's box in their places on the title, left and right of a column of buttons.
class BoxPair : public Container {
public:
    explicit BoxPair(double columnWidth);

    PlayerBox& player = add<PlayerBox>();
    PetBox& pet = add<PetBox>();
};
