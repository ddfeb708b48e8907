#pragma once

#include "world/School.hpp"

#include <array>
#include <optional>
#include <string>

/// One kind of monster.
struct EnemyDefinition {
    /// A factor on the damage for each school that the kind lists, by indexOf(school).
    using Multipliers = std::array<std::optional<double>, SCHOOL_COUNT>;

    std::string name {};
    /// The key by which waves name the kind.
    std::string debugName {};
    /// The name of its art, which several kinds may share.
    std::string tileset {};
    int speed = 0; // Tenths of a pixel a frame.
    int health = 0;
    double scale = 1;
    int reward = 0; // Silver.
    /// What one monster takes of a wave's strength.
    double challenge = 0;
    Multipliers vulnerability {};
    Multipliers resistance {};

    bool isVulnerable(School school) const { return vulnerability[indexOf(school)].has_value(); }
    bool isResistant(School school) const { return resistance[indexOf(school)].has_value(); }
    double getVulnerableLevel(School school) const { return vulnerability[indexOf(school)].value_or(1); }
    double getResistanceLevel(School school) const { return resistance[indexOf(school)].value_or(1); }

    /// The factor on a hit of this school; 0 means immune. A vulnerability counts before a resistance.
    double multiplier(School school) const {
        return vulnerability[indexOf(school)].value_or(getResistanceLevel(school));
    }
};
