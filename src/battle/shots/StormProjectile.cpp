#include "battle/shots/StormProjectile.hpp"

#include "battle/EnemyManager.hpp"

#include <algorithm>
#include <cmath>

namespace {

/// The beam looks for monsters in one frame out of this many.
constexpr double STRIKE_INTERVAL = 3;

/// Half the width of the band in degrees. It narrows evenly from the guardian to a screen's width away, and beyond.
constexpr double NEAR_HALF_WIDTH = 10;
constexpr double FAR_HALF_WIDTH = 2;
constexpr double FAR_DISTANCE = ProjectSettings::defaultWidth();

} // namespace

void StormProjectile::start(Enemy& /*target*/) {
    _age = 0;
    _struckIds.clear();
}

bool StormProjectile::update(double dt) {
    _age += dt;
    if (_age >= _definition.streamDuration) return false;
    if (std::fmod(_age, STRIKE_INTERVAL) >= 1) return true;

    const double direction = angle();
    for (Enemy* enemy : _enemies->activeEnemies()) {
        if (std::ranges::find(_struckIds, enemy->id()) != _struckIds.end() || !isInBand(*enemy, direction)) continue;
        _struckIds.push_back(enemy->id());
        _enemies->damage(*enemy, Hit::of(_definition));
    }
    return true;
}

bool StormProjectile::isInBand(const Enemy& enemy, double direction) const {
    const double distance = std::sqrt(squaredDistance(enemy.position(), _origin));
    const double halfWidth = distance / FAR_DISTANCE * (FAR_HALF_WIDTH - NEAR_HALF_WIDTH) + NEAR_HALF_WIDTH;
    const double difference = std::abs(bearing(_origin, enemy.position()) - direction);
    // To the left, bearings jump from 180 to -180.
    return std::min(difference, 360 - difference) < halfWidth;
}
