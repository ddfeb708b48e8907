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

    /// Compares everything but `visible`.
    bool isSameAnimationInfo(const MatchMoverAnimationInfo& other) const {
        return name == other.name && layer == other.layer && alpha == other.alpha
            && transformMatrix == other.transformMatrix;
    }
};
