#pragma once

#include "world/School.hpp"

class AbstractProjectile;
class Enemy;
class Tower;

/// Hears the moments of a battle as they happen, in the middle of a step or a command. Whatever lasts is read from the
/// Battle after the step instead.
///
/// A callback may read the battle, but must not give it commands or add or remove observers. The objects that it is
/// handed are pooled: keep their id(), not their address.
class BattleObserver {
public:
    /// The first monster of the wave already stands on its door. Waves count from 0.
    virtual void waveLaunched(int /*wave*/) {}
    virtual void waveCompleted(int /*wave*/) {}
    /// The battle is won or lost. The rest of the step still runs.
    virtual void battleEnded() {}
    /// Everything is back at the start. Nothing is reported of the monsters, guardians and shots that went.
    virtual void battleRestarted() {}

    /// The monster survived a hit, which may have cost it nothing. Burning is not reported.
    virtual void enemyHurt(const Enemy& /*enemy*/, School /*school*/) {}
    /// The monster is killed outright. It is reported as killed, too, at its next update.
    virtual void enemyInstantlyKilled(const Enemy& /*enemy*/) {}
    /// A dead monster leaves the map and has paid its reward plus the bonus of a moon guardian, which may be 0.
    virtual void enemyKilled(const Enemy& /*enemy*/, int /*moonBonus*/) {}
    /// A monster leaves the map and has eaten a portion.
    virtual void foodStolen(const Enemy& /*enemy*/) {}
    /// A kill by a balance shot sets off a further splash, of this diameter in pixels.
    virtual void chainDeath(const Enemy& /*enemy*/, int /*diameter*/) {}

    /// The guardian begins an attack; its shot follows 7 frames later. This is the moment for its glow.
    virtual void attackStarted(const Tower& /*tower*/) {}
    virtual void buildCompleted(const Tower& /*tower*/) {}
    virtual void instantUpgradeApplied(const Tower& /*tower*/) {}
    /// An instant upgrade was aimed at a guardian that is at its top level.
    virtual void instantUpgradeRefused(const Tower& /*tower*/) {}

    /// A shot of any kind has left its guardian. A short-lived one may be gone again at the end of the step.
    virtual void shotLaunched(const AbstractProjectile& /*shot*/) {}
    /// A homing shot has hit the monster at its aim().
    virtual void shotHit(const AbstractProjectile& /*shot*/) {}
    /// A star beam has risen to its next beamLevel(). The first level comes with shotLaunched().
    virtual void beamLevelRose(const AbstractProjectile& /*shot*/) {}
    virtual void lightningStruck(const Enemy& /*enemy*/) {}
    /// Chain lightning searches this radius around the tile-sized box whose corner is given. The shot stays in the
    /// battle for the 8 frames that its last rings show.
    virtual void lightningHopped(const AbstractProjectile& /*shot*/, int /*x*/, int /*y*/, int /*radius*/) {}

    /// The amount is negative for a payment. It is the amount asked for, before the cap.
    virtual void silverAdded(int /*amount*/) {}
    virtual void superAttackCharged() {}
    /// The strength is 1 for the gauge's attack and less for the instant bomb.
    virtual void superAttackStarted(double /*strength*/) {}
    virtual void superAttackEnded() {}
    virtual void shieldRaised() {}
    virtual void shieldEnded() {}

protected:
    ~BattleObserver() = default;
};
