#pragma once

/// Maps a range of values linearly to the range 0 to 1, and back. Values outside the range are not clamped.
struct Normalizer {
    double minValue, maxValue;

    double getPercentage(double value) const { return (value - minValue) / (maxValue - minValue); }
    double getValueFromPercentage(double fraction) const { return minValue + (maxValue - minValue) * fraction; }
};
