#pragma once

#include "platform/display/BitmapDisplay.hpp"

/// A black sheet over the whole play area. While it is visible, it takes the taps that were meant for what it covers.
class Veil : public BitmapDisplay {
public:
    /// The opacity with which dialogs and overlays dim the screen below them.
    static constexpr double DIMMED = 0.7;

    explicit Veil(double alpha = DIMMED);
};
