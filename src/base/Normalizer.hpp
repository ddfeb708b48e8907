#pragma once

/// Takes a range of values to 0 to 1 and back, in a straight line that goes on beyond both ends.
struct Normalizer {
    double minValue, maxValue;

    double getPercentage(double value) const { return (value - minValue) / (maxValue - minValue); }
    double getValueFromPercentage(double fraction) const { return minValue + (maxValue - minValue) * fraction; }
};
