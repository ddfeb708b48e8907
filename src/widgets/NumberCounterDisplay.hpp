#pragma once

#include "drawing/Frames.hpp"
#include "drawing/VectorBitmapMatchMover.hpp"

/// A coloured digit that jumps in whenever it changes.
class NumberCounterDisplay : public Container {
public:
    explicit NumberCounterDisplay(double size = 1); // Shows 0.

    void showNumber(int number); // Above 9 it shows a 9 that stands still, and warns.
    int displayNumber() const { return _number; }
    void update(double offset) { _mover.moveNextBy(offset); }

    int displayWidth() const { return _mover.displayWidth(); } // Of the digit at rest.
    int displayHeight() const { return _mover.displayHeight(); }

private:
    Frames _digits;
    VectorBitmapMatchMover& _mover;
    int _number = 0;
};
