/*
 * Sets up the state that all kinds of shot share, then hands over to the kind's own start().
 */
#include "battle/shots/AbstractProjectile.hpp"

#include "battle/Enemy.hpp"
#include "battle/Tower.hpp"

#include <cmath>

namespace {

/// The rules round pi to four places.
constexpr double DEGREES_PER_RADIAN = 180 / 3.1416;

} // namespace

double AbstractProjectile::bearing(Spot from, Spot to) {
    return std::atan2(to.y - from.y, to.x - from.x) * DEGREES_PER_RADIAN;
}

double AbstractProjectile::angle() const {
    return bearing(_origin, _aim);
}

void AbstractProjectile::activate(const Launch& launch) {
    _arena = &launch.arena;
    _enemies = &launch.enemies;
    _tower = &launch.tower;
    _definition = launch.definition;
    _id = _arena->newId();
    _origin = launch.tower.position();
    _position = _origin;
    _aim = launch.target.position();
    // This comes last because start() may already use the fields above: chain lightning deals its
    // first damage there.
    start(launch.target);
}
