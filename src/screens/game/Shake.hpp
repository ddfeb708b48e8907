#pragma once

#include "base/Geometry.hpp"

#include <array>
#include <cstddef>

/// The jolt of the screen after a heavy hit. It lasts nine frames and ends where it began.
class Shake {
public:
    /// Begins at the first step, also while a shake is running.
    void start(double strength) {
        _strength = strength;
        _next = 0;
    }

    /// Moves on by one frame, and returns how far the screen is off its place.
    Point step() {
        if (_next == STEPS.size()) return {};
        const Point shift = STEPS[_next++];
        return {shift.x * _strength, shift.y * _strength};
    }

private:
    static constexpr std::array<Point, 8> STEPS {
        {{1, 8}, {-2, -7}, {4, 4}, {-3, -3}, {8, -1}, {-7, 3}, {3, -3}, {-4, 4}}};

    double _strength = 0;
    std::size_t _next = STEPS.size();
};
