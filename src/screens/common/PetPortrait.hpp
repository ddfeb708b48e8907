#pragma once

#include "drawing/ArtDisplay.hpp"

struct PetData;

/// A pet at rest, without margins, no larger than `maxSide` either way. A pet whose own art has not been loaded is
/// shown as an unknown pet.
class PetPortrait : public ArtDisplay {
public:
    PetPortrait(const PetData& pet, double maxSide);
};
