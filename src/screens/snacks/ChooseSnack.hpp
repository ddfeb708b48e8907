#pragma once

#include "player/pets/SelectedPetInformation.hpp"
#include "screens/snacks/SnackOverlay.hpp"

/// Lets the player feed one snack to the selected pet. Without snacks it points to the shop for snack packs.
///
/// When the answer to a feeding is lost, it opens again and finds out whether the pet has eaten. If so, the next choice
/// only leads back.
class ChooseSnack final : public SnackOverlay {
public:
    ChooseSnack();

    void display(std::string_view init = {}, bool quick = false) override;

private:
    struct View;

    void build(std::string_view init) override;
    void closeTapped() override;
    void leaving() override;

    void selectTapped();
    void feed(const SnackData& snack);

    /// How far the pet had grown as the device knew it when the overlay was opened.
    PetGrowth _knownGrowth;
};
