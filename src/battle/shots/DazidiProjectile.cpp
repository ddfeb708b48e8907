/*
 * Runs a chain of lightning as a series of hops. Each strike records the monster's id, so that it
 * is hit once per chain, and the monster itself as a start for the next hop. When a hop ends the
 * chain, the shot lives on until its rings have been shown.
 */
#include "battle/shots/DazidiProjectile.hpp"

#include "base/Numbers.hpp"
#include "battle/EnemyManager.hpp"

#include <algorithm>

namespace {

constexpr double HOP_FRAMES = 7;
/// The frames for which the rings of a hop are shown.
constexpr double RING_FRAMES = 8;

} // namespace

void DazidiProjectile::start(Enemy& target) {
    _reach = _definition.splashRadius;
    _hopCounter = 0;
    _isFading = false;
    _struckIds.clear();
    _lastStruck.clear();
    _hopSpots.clear();
    strike(target);
}

void DazidiProjectile::strike(Enemy& enemy) {
    _struckIds.push_back(enemy.id());
    _lastStruck.push_back(&enemy);
    _enemies->damage(enemy, Hit::of(_definition));
    _arena->tell(&BattleObserver::lightningStruck, enemy);
}

bool DazidiProjectile::update(double dt) {
    if (_isFading && _hopCounter >= RING_FRAMES) return false;

    _hopCounter += dt;
    if (_isFading || _hopCounter < HOP_FRAMES) return true;
    _isFading = !hop();
    // The step of a hop already counts for its rings, but not towards the next hop.
    _hopCounter = _isFading ? dt : 0;
    return true;
}

bool DazidiProjectile::hop() {
    // The hop starts from where the struck monsters stand now, not where they were hit.
    for (const Enemy* enemy : _lastStruck) _hopSpots.push_back(enemy->position());
    _lastStruck.clear();
    for (const Spot spot : _hopSpots)
        _arena->tell(&BattleObserver::lightningHopped, *this, spot.x, spot.y, toInt(_reach));

    bool isAnyOutOfReach = false;
    for (Enemy* enemy : _enemies->activeEnemies()) {
        const auto reaches = [&](Spot spot) { return squaredDistance(spot, enemy->position()) <= _reach * _reach; };
        if (std::ranges::none_of(_hopSpots, reaches)) {
            isAnyOutOfReach = true;
        } else if (std::ranges::find(_struckIds, enemy->id()) == _struckIds.end()) {
            strike(*enemy);
        }
    }

    _hopSpots.clear();
    // With a radius of 100, a factor of 0.8 and a floor of 0.5, the reach runs 100, 80, 64, 51.2
    // and then stays at 50.
    _reach = std::max(_reach * _definition.diminishAmount, _definition.splashRadius * _definition.diminishFloor);
    // If every monster was within reach, nobody is left for another hop.
    return !_lastStruck.empty() && isAnyOutOfReach;
}

void DazidiProjectile::forget(const Enemy& enemy) {
    if (std::erase(_lastStruck, &enemy) > 0) _hopSpots.push_back(enemy.position());
}
