#pragma once

#include "drawing/Frames.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"

/// A whole number made of pictures of digits, which stand on one line. Cheap enough to change in every frame.
class BitmapNumber : public Container {
public:
    /// Ten digits, from 0 to 9, and what is put between thousands, if anything.
    explicit BitmapNumber(Frames digits, Picture comma = nullptr);

    int number() const { return _number; }
    void setNumber(int number); // A negative one shows no digits.
    int minDigits() const { return _minDigits; }
    void setMinDigits(int count) { _minDigits = count; } // Zeros in front; from the next setNumber() on.

private:
    Frames _digits;
    Picture _comma;
    double _tallest = 0;
    int _number = 0, _minDigits = 0;
    std::vector<std::shared_ptr<BitmapDisplay>> _displays; // As many as the longest number so far had signs.
};
