#pragma once

#include "world/ProjectileDefinition.hpp"
#include "world/School.hpp"

/// What is done to one monster, before its resistances. The values mean what they mean in a ProjectileDefinition.
struct Hit {
    School school = School::Myth;
    int damage = 0;
    double slow = 0;
    int slowDuration = 0;
    double dotDamage = 0;
    int dotDuration = 0;
    double instantKillChance = 0;

    double splashRadius = 0;
    int splashDamage = 0;
    double splashKillChance = 0;
    bool chain = false;
    double chainMod = 0;
    double maxSplashRadius = 0;

    static Hit of(const ProjectileDefinition& shot);
};
