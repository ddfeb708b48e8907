#pragma once

#include "battle/Arena.hpp"
#include "world/ProjectileDefinition.hpp"

class Enemy;
class EnemyManager;
class Tower;

enum class ShotKind { Homing, StormBeam, StarBeam, ChainLightning };

/// A shot of any kind, from its launch until it is over.
class AbstractProjectile {
public:
    /// What a shot is launched with.
    struct Launch {
        Arena& arena;
        EnemyManager& enemies;
        Tower& tower;
        Enemy& target;
        const ProjectileDefinition& definition;
    };

    virtual ~AbstractProjectile() = default;

    int id() const { return _id; }
    virtual ShotKind kind() const = 0;
    School type() const { return _definition.type; }
    const ProjectileDefinition& definition() const { return _definition; }

    /// The corner of the guardian's tile at the launch.
    Spot origin() const { return _origin; }
    /// The corner of the target's box. Homing shots and star beams follow it; for the others it stays as it was.
    Spot aim() const { return _aim; }
    /// The direction from the origin to the aim, in degrees: 0 is right, 90 is down.
    double angle() const;
    /// The top-left corner of a homing shot's picture. Beams and lightning stay at their origin.
    Spot position() const { return _position; }
    /// How far a star beam has climbed, 0 to 3. It is 0 for other shots.
    virtual int beamLevel() const { return 0; }
    /// Whether a homing shot has reached its target. It is false for other shots.
    virtual bool targetHit() const { return false; }

    bool hasBaseTower(const Tower& tower) const { return _tower == &tower; }
    /// Sets a pooled shot up for a new flight.
    void activate(const Launch& launch);
    /// Returns false when the shot is over.
    virtual bool update(double dt) = 0;
    /// Lets go of a monster that leaves the map.
    virtual void forget(const Enemy& enemy) = 0;

protected:
    /// The part of activate() that differs from kind to kind.
    virtual void start(Enemy& target) = 0;
    static double bearing(Spot from, Spot to);

    Arena* _arena = nullptr;
    EnemyManager* _enemies = nullptr;
    Tower* _tower = nullptr;
    ProjectileDefinition _definition;
    Spot _origin;
    Spot _aim;
    Spot _position;

private:
    int _id = 0;
};
