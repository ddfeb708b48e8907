#pragma once

#include "drawing/Frames.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"

/// A whole number made of pictures of digits, which stand on one line. Cheap enough to change in every frame.
class BitmapNumber : public Container {
public:
    /// `digits` has the ten pictures from 0 to 9. `comma` separates thousands, and may be null.
    explicit BitmapNumber(Frames digits, Picture comma = nullptr);

    int number() const { return _number; }
    /// A negative number has no digits.
    void setNumber(int number);
    int minDigits() const { return _minDigits; }
    /// Pads with leading zeros, from the next setNumber() on.
    void setMinDigits(int count) { _minDigits = count; }

private:
    Frames _digits;
    Picture _comma;
    double _tallest = 0;
    int _number = 0, _minDigits = 0;
    /// A pool of displays, as many as the longest number so far needed.
    std::vector<std::shared_ptr<BitmapDisplay>> _displays;
};
