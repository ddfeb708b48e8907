#pragma once

#include "drawing/IRedrawable.hpp"
#include "platform/display/Container.hpp"

class BitmapNumber;

/// A number in the game's digits, which stays sharp in any window. It shows 0 at first.
class SharpNumber : public Container, public IRedrawable {
public:
    enum class Digits { Black, Colored };

    /// The digits are so many times as large as their art. A shorter number is padded with leading zeros.
    explicit SharpNumber(Digits digits, double size = 1, int minDigits = 0);

    int number() const { return _number; }
    /// A negative number shows no digits. It costs nothing while neither the number nor the window changes.
    void setNumber(int number);
    void redraw() override { setNumber(_number); }

private:
    const Digits _digits;
    const double _size;
    const int _minDigits;
    int _number = 0;
    /// The drawing scale of the digits that are shown.
    double _drawnScale = 0;
    BitmapNumber* _shown = nullptr;
};
