#pragma once

#include "battle/shots/AbstractProjectile.hpp"

#include <vector>

/// A beam in a fixed direction. While it lasts it strikes each monster in a narrow band once, however far away.
class StormProjectile final : public AbstractProjectile {
public:
    ShotKind kind() const override { return ShotKind::StormBeam; }
    bool update(double dt) override;
    void forget(const Enemy& /*enemy*/) override {}

private:
    void start(Enemy& target) override;
    bool isInBand(const Enemy& enemy, double direction) const;

    double _age = 0;
    std::vector<int> _struckIds;
};
