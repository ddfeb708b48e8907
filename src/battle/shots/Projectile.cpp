#include "battle/shots/Projectile.hpp"

#include "base/Numbers.hpp"
#include "battle/EnemyManager.hpp"
#include "battle/Tower.hpp"

#include <cstdlib>

namespace {

/// The pixels of a frame, which the two axes share.
constexpr double SPEED = 20;

/// How far a shot moves along one axis, on which its target is that gap away.
int stepAlong(int gap, int distance, double dt) {
    const int step = toInt(static_cast<double>(std::abs(gap)) / distance * SPEED * dt + 0.5);
    return gap < 0 ? -step : step;
}

} // namespace

void Projectile::start(Enemy& target) {
    const ArtMeasures& art = _arena->art;
    const int towerWidth = _tower->isPetTower() ? art.pet.width : art.guardian.width;
    _position.x += halved(towerWidth - art.shotWidth);
    _target = &target;
    _targetHit = false;
}

bool Projectile::update(double dt) {
    if (!_target) return false;

    _aim = _target->position();
    const int gapX = _aim.x - _position.x;
    const int gapY = _aim.y - _position.y;
    const int distance = std::abs(gapX) + std::abs(gapY);
    if (distance == 0 || distance < SPEED * dt) {
        _targetHit = true;
        _enemies->damage(*_target, Hit::of(_definition));
        return false;
    }
    _position.x += stepAlong(gapX, distance, dt);
    _position.y += stepAlong(gapY, distance, dt);
    return true;
}

void Projectile::forget(const Enemy& enemy) {
    if (_target != &enemy) return;
    _target = nullptr;
    _tower->checkAttackAgain();
}
