#pragma once

#include <array>
#include <string>

/// One build level of a school as it is written down: in seconds, tiles and silver. Whatever the school does not use is
/// 0. The game asks TowerDefinition, which converts to frames and pixels.
struct TowerLevel {
    /// The key of the level's picture.
    std::string debugName {};
    /// The price of the guardian, or of the upgrade to this level.
    int cost = 0;
    double buildTime = 0;
    double attackRadius = 0;
    double cooldown = 0;
    int damageMin = 0;
    int damageMax = 0;

    double splashRadius = 0;
    int splashDamageMin = 0;
    int splashDamageMax = 0;
    double slow = 0;
    double slowDuration = 0;
    int dotDamagePerSecond = 0;
    double dotDuration = 0;
    double killChance = 0;
    double splashKillChance = 0;
    double chainMod = 0;
    /// The largest chained splash, as a multiple of splashRadius.
    double maxChainEffect = 0;
    double diminishAmountMin = 0;
    double diminishAmountMax = 0;
    double diminishFloor = 0;
    /// The factor on the cooldown of guardians near a life guardian.
    double boostAmount = 0;
    double streamDuration = 0;
    double craterSize = 0;
    double craterDuration = 0;

    int totalBeams = 0;
    std::array<double, 3> durationCut {};
    /// The first factor of a star beam is always 1.
    std::array<double, 4> damageMultiplier {};

    /// Each of a moon guardian's three draws pays its moneyBoost with its moneyChance.
    std::array<double, 3> moneyChance {};
    std::array<int, 3> moneyBoost {};
};
