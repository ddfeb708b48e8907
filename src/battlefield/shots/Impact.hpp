#pragma once

#include "battlefield/effects/Effect.hpp"
#include "world/ProjectileDefinition.hpp"

#include <optional>
#include <string_view>

/// What is seen and heard when a homing shot hits.
struct Impact {
    School school;
    std::optional<EffectKind> splash;
    std::string_view sound;
    /// How hard the screen shakes.
    double shake = 0;
};

/// Returns null for a shot that hits without any show.
const Impact* impactOf(const ProjectileDefinition& shot);
