#pragma once

#include "world/School.hpp"

#include <array>

/// What one shot does when it lands, in frames and pixels, with its damage already rolled. Whatever the school does
/// not use is 0.
struct ProjectileDefinition {
    School type = School::Myth;
    /// The shots of storm, star and avalon are beams. All others fly.
    bool stream = false;
    /// A kill by a balance shot sets off a further splash.
    bool chain = false;

    /// For a star beam this is the base that damageMultipliers apply to.
    int damage = 0;
    int splashDamage = 0;
    /// In pixels. For avalon it is the reach of the first hop.
    double splashRadius = 0;
    /// A chained splash grows to this many pixels at most.
    double maxSplashRadius = 0;
    /// The factor on the radius of a chained splash.
    double chainMod = 0;

    /// The share of its speed that a slowed monster keeps.
    double slow = 0;
    int slowDuration = 0; // Frames.
    double dotDamage = 0; // Burn damage a frame.
    int dotDuration = 0;  // Frames.

    double instantKillChance = 0; // 0 to 1.
    double splashKillChance = 0;  // 0 to 1.

    int streamDuration = 0; // Frames of a storm beam.
    int craterSize = 0;     // Pixels.
    int craterDuration = 0; // Frames.

    /// The range of the avalon guardian that fired, in tiles.
    double attackRadius = 0;
    /// Each avalon hop multiplies the reach by this.
    double diminishAmount = 0;
    /// The shortest reach of a hop, as a share of the first.
    double diminishFloor = 0;

    /// The seconds (not frames) that a star beam stays in its levels 0, 1 and 2.
    std::array<double, 3> durationCuts {};
    /// The factors on a star beam's damage in its levels 0 to 3.
    std::array<double, 4> damageMultipliers {};

    bool operator==(const ProjectileDefinition&) const = default;
};
