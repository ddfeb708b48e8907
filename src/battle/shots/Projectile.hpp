#pragma once

#include "battle/shots/AbstractProjectile.hpp"

/// The shot of most schools: it flies after its target and hits it. It vanishes when the target is gone first.
class Projectile final : public AbstractProjectile {
public:
    ShotKind kind() const override { return ShotKind::Homing; }
    bool targetHit() const override { return _targetHit; }
    bool update(double dt) override;
    void forget(const Enemy& enemy) override;

private:
    void start(Enemy& target) override;

    Enemy* _target = nullptr;
    bool _targetHit = false;
};
