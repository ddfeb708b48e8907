#pragma once

#include "platform/painting/Vector.hpp"

#include <string_view>
#include <vector>

/// How a movement goes from one key to the next.
struct Easing {
    std::string_view name;
    double start, end;   // The times of the two control points of its curve, which lie at 0 and at 1.
    bool isStep = false; // It stands still until the next key.

    static const Easing* find(std::string_view name); // None when it is no easing.
    double at(double time) const;                     // How far it has come, 0 to 1.
};

/// A movement as the art describes it: what changes, with its values over the length of the movement.
class Keyframes {
public:
    explicit Keyframes(std::string_view body); // What stands in the braces of @keyframes.

    /// At a time from 0 to 1. Keys without an easing of their own have the given one. Poses that nobody can tell apart
    /// are equal.
    Pose at(double time, const Easing& easing) const;

private:
    struct Key {
        double at, first, second;
        const Easing* easing;
    };
    using Track = std::vector<Key>;
    void add(const std::vector<std::string_view>& percentages, std::string_view values);
    static Point valueAt(const Track& track, double time, const Easing& easing);
    Track _translate, _rotate, _scale, _opacity;
};
