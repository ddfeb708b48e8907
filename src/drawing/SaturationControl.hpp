#pragma once

#include "platform/display/DisplayObject.hpp"

/// Makes colours weaker or stronger: 0 grey, 1 as they are, above 1 stronger. What is not available looks grey:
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
