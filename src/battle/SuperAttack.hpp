#pragma once

#include "battle/Arena.hpp"

class EnemyManager;

/// The gauge of the super attack, and the two seconds in which an attack hurts every monster on the map.
class SuperAttack {
public:
    SuperAttack(Arena& arena, EnemyManager& enemies);

    /// How full the gauge is, 0 to 1. On a map without a super attack it stays at 0.
    double charge() const;
    int chargePercent() const;
    bool isCharged() const { return _chargeTime > 0 && _chargeCounter >= _chargeTime; }
    /// While an attack is running, no other can start.
    bool isRunning() const { return _strength > 0; }
    /// The factor on the damage of the running attack, or 0 without one.
    double strength() const { return _strength; }

    void updateGauge(double dt);
    void emptyGauge() { _chargeCounter = 0; }
    void start(double strength);
    void raiseToFullStrength();
    void updateAttack(double dt);
    void reset();

private:
    Arena& _arena;
    EnemyManager& _enemies;
    int _chargeTime;
    double _chargeCounter = 0;
    double _strength = 0;
    double _attackCounter = 0;
    /// The fraction of a point of damage that is carried to the next step.
    double _remainder = 0;
};
