#pragma once

#include "screens/snacks/SnackOverlay.hpp"

/// Lets the player feed one snack to the selected pet. Without snacks it points to the shop for snack packs.
///
/// When the answer to a feeding is lost, it opens again and finds out whether the pet has eaten. If so, there is no
/// second snack, and the next choice only leads back.
class ChooseSnack final : public SnackOverlay {
public:
    ChooseSnack();

private:
    struct View;

    void build(std::string_view init) override;
    void closeTapped() override;
    void leaving() override;

    void selectTapped();
    void feed(const SnackData& snack);
};
