/*
 * Gives the distance between two spots with its fraction cut off: offsets of 1 and 1 give 1.
 */
#include "battle/Arena.hpp"

#include <cmath>

int wholeDistance(Spot a, Spot b) {
    return static_cast<int>(std::sqrt(squaredDistance(a, b)));
}
