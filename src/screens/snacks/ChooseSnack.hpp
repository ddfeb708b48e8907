#pragma once

#include "screens/snacks/SnackOverlay.hpp"

/// Lets the player feed one snack to the selected pet. Without snacks it points to the shop for snack packs.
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
