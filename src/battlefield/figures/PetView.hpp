#pragma once

#include "battlefield/effects/PetHalo.hpp"
#include "battlefield/figures/TowerView.hpp"

/// The player's pet on the platform of its level, which covers two by two tiles and carries the sign of its school.
class PetView : public TowerView {
public:
    /// The art has the labels "idle_left" and "attack_left".
    PetView(SheetStore& sheets, std::shared_ptr<Clip> art, const PetChoice& pet);

private:
    void dress(const Tower& tower, double step) override;
    void takeLevel(int level);

    Sprite& _platform;
    /// Null without an epic or a mega upgrade.
    PetHalo* _halo = nullptr;
    int _level = 0;
};

/// The pet on its platform as one picture, for the cursor that places it. The lower left corner of the picture is that
/// of the block of tiles.
Picture drawPetPreview(std::shared_ptr<Clip> art, School school, int level);
