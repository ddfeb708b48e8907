#pragma once

#include "drawing/Frames.hpp"
#include "drawing/animation/VectorBitmapMatchMover.hpp"

/// A coloured digit that jumps in whenever it changes.
class NumberCounterDisplay : public Container {
public:
    /// The digit is 0 at first.
    explicit NumberCounterDisplay(double size = 1);

    /// For a number above 9, it shows a 9 without the jump and logs a warning.
    void showNumber(int number);
    int displayNumber() const { return _number; }
    void update(double offset) { _mover.moveNextBy(offset); }

    /// The size of the digit at rest.
    int displayWidth() const { return _mover.displayWidth(); }
    int displayHeight() const { return _mover.displayHeight(); }

private:
    Frames _digits;
    VectorBitmapMatchMover& _mover;
    int _number = 0;
};
