#pragma once

#include "base/Geometry.hpp"

#include <string>

/// Where one object of a recorded animation stands in one frame.
struct MatchMoverAnimationInfo {
    std::string name;
    bool visible = true;
    Matrix transformMatrix;
    double alpha = 1;
    int layer = 0; // Higher ones lie on top.

    bool isSameAnimationInfo(const MatchMoverAnimationInfo& other) const { // Whether it is visible does not count.
        return name == other.name && layer == other.layer && alpha == other.alpha
            && transformMatrix == other.transformMatrix;
    }
};
