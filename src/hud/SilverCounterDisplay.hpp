#pragma once

#include "platform/display/Container.hpp"
#include "widgets/SharpNumber.hpp"

/// A coin with the player's silver beside it.
class SilverCounterDisplay : public Container {
public:
    SilverCounterDisplay();

    int silver() const { return _digits->number(); }
    void setSilver(int silver);

private:
    SharpNumber* _digits = nullptr;
};
