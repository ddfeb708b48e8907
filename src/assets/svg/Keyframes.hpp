#pragma once

#include "platform/painting/Vector.hpp"

#include <string_view>
#include <vector>

/// How a movement goes from one key to the next.
struct Easing {
    std::string_view name;
    /// The times of the Bézier curve's two control points, whose values are 0 and 1.
    double start, end;
    /// The value does not change until the next key.
    bool isStep = false;

    /// Returns null for an unknown name.
    static const Easing* find(std::string_view name);
    /// Maps a time from 0 to 1 to the progress from 0 to 1.
    double at(double time) const;
};

/// A movement as the art describes it: what changes, with its values over the length of the movement.
class Keyframes {
public:
    /// Parses the text between the braces of @keyframes.
    explicit Keyframes(std::string_view body);

    /// Returns the pose at a time from 0 to 1. Keys without an easing of their own use the given one. Values are
    /// rounded, so that poses that look alike are equal.
    Pose at(double time, const Easing& easing) const;

private:
    struct Key {
        double at, first, second;
        const Easing* easing;
    };
    using Track = std::vector<Key>;
    /// Returns null for a property that cannot be animated.
    Track* trackNamed(std::string_view property);
    void add(const std::vector<std::string_view>& percentages, std::string_view values);
    static Point valueAt(const Track& track, double time, const Easing& easing);
    Track _translate, _rotate, _scale, _opacity;
};
