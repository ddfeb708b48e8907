#pragma once

#include "screens/snacks/SnackOverlay.hpp"

#include <string>

/// Turns the snacks of a pack that was just bought face up, one after the other. The player may go on at any time.
class RevealSnackPack final : public SnackOverlay {
public:
    /// After BUY_SNACKS_STATE the continue button leads to the feeding, otherwise back. Closing the reveal empties it.
    static inline std::string previousStateName;

    RevealSnackPack();

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void released() override { previousStateName.clear(); }

    void playSequence(double offset);
    void goOn();
};
