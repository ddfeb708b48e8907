#pragma once

#include "drawing/BitmapNumber.hpp"
#include "drawing/IRedrawable.hpp"

/// A number made of digit pictures, which takes new digits when the window has changed its size.
class SharpNumber : public Container, public IRedrawable {
public:
    enum class Digits { SmallBlack, SmallColored, Colored };
    explicit SharpNumber(Digits digits) : _digits(digits) {}

    int number() const { return _shown ? _shown->number() : 0; }
    /// Call it in every frame. It costs nothing while neither the number nor the window changes.
    void show(int number);
    void redraw() override { show(number()); }

private:
    Digits _digits;
    double _density = 0;
    BitmapNumber* _shown = nullptr;
};
