#pragma once

#include "battle/Arena.hpp"
#include "world/ProjectileDefinition.hpp"

#include <span>
#include <vector>

class Enemy;

/// The burning ground that a sun shot leaves. It slows and burns the monsters that touch it.
struct SunCrater {
    int id = 0;
    /// The top-left corner of its square.
    Spot position {};
    /// The side of its square.
    int size = 0;
    double framesLeft = 0;

    double slow = 1;
    double dotDamage = 0;
    int dotDuration = 0;

    bool touches(const Enemy& enemy) const;
};

/// What lies on the ground of a battle.
class MapEffectManager {
public:
    explicit MapEffectManager(Arena& arena) : _arena(arena) {}

    /// The craters, the oldest first.
    std::span<const SunCrater> craters() const { return _craters; }

    /// Lays the shot's crater, centred on the tile-sized box with this corner.
    void addCrater(Spot corner, const ProjectileDefinition& shot);
    void update(double dt, std::span<Enemy* const> enemies);
    void reset() { _craters.clear(); }

private:
    Arena& _arena;
    std::vector<SunCrater> _craters;
};
