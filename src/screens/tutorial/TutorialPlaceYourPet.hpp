#pragma once

#include "screens/tutorial/AbstractTutorialSection.hpp"

class FadingTitle;
class PetPlacer;

/// The step in which the player puts the pet on the map, at its own level. It stands still while it is paused.
class TutorialPlaceYourPet : public AbstractTutorialSection {
public:
    explicit TutorialPlaceYourPet(IGameHost& game);

    /// Takes the pet off the map.
    void restoreToInitialState() override;

private:
    void build() override;
    void step() override;
    void tapped(Point tap) override;

    PetPlacer* _placer = nullptr;
    FadingTitle* _title = nullptr;
};
