#pragma once

#include "battle/shots/AbstractProjectile.hpp"

/// A beam that stays on one monster and hurts it more the longer it does. Its guardian ends it.
class StarProjectile final : public AbstractProjectile {
public:
    ShotKind kind() const override { return ShotKind::StarBeam; }
    int beamLevel() const override { return _level; }
    bool update(double dt) override;
    void forget(const Enemy& enemy) override;

private:
    void start(Enemy& target) override;
    /// The frames that the present level lasts, or 0 at the top.
    int levelFrames() const;
    void climb(double dt);

    Enemy* _target = nullptr;
    int _level = 0;
    double _levelCounter = 0;
    /// The fraction of a point of damage that is carried to the next step, and to the next beam of this pooled shot.
    double _remainder = 0;
};
