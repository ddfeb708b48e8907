#pragma once

#include "drawing/BitmapNumber.hpp"
#include "drawing/IRedrawable.hpp"
#include "platform/display/Container.hpp"

/// A coin with the player's silver beside it.
class SilverCounterDisplay : public Container, public IRedrawable {
public:
    SilverCounterDisplay();

    int silver() const { return _digits->number(); }
    void setSilver(int silver);
    void redraw() override;

private:
    void addDigits(int silver);

    std::shared_ptr<BitmapNumber> _digits;
};
