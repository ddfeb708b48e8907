#pragma once

#include "platform/display/DisplayObject.hpp"

/// Makes a filter that changes the saturation: 0 is grey, 1 keeps the colours, and more makes them stronger. The game
/// shows unavailable things in grey:
///
///     art->setFilter(SaturationControl(0).filter()); // Then draw it.
class SaturationControl {
public:
    explicit SaturationControl(double level = 1) { setSaturation(level); }

    double saturation() const { return _saturation; }
    void setSaturation(double level);
    const Filter& filter() const { return _filter; }

private:
    double _saturation;
    Filter _filter;
};
