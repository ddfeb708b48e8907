/*
 * Fills a gauge over time and, separately, spreads the damage of a running attack over its
 * duration. A strength above 0 is what marks an attack as running. Starting one does not empty the
 * gauge; that is left to the caller.
 */
#include "battle/SuperAttack.hpp"

#include "base/Numbers.hpp"
#include "battle/EnemyManager.hpp"
#include "world/Map.hpp"

#include <algorithm>

namespace {

constexpr double DURATION = ProjectSettings::megabombDuration();
constexpr double DAMAGE_PER_FRAME = ProjectSettings::megabombDamage() / DURATION;

} // namespace

SuperAttack::SuperAttack(Arena& arena, EnemyManager& enemies)
    : _arena(arena), _enemies(enemies), _chargeTime(arena.map.superCooldown()) {}

double SuperAttack::charge() const {
    return _chargeTime > 0 ? _chargeCounter / _chargeTime : 0;
}

int SuperAttack::chargePercent() const {
    return toInt(charge() * 100);
}

void SuperAttack::updateGauge(double dt) {
    // A full gauge returns here, so the charge is reported once per filling. A charge time of 0
    // returns too, and reports nothing.
    if (_chargeCounter >= _chargeTime) return;
    _chargeCounter = std::min<double>(_chargeCounter + dt, _chargeTime);
    if (isCharged()) _arena.tell(&BattleObserver::superAttackCharged);
}

void SuperAttack::start(double strength) {
    _strength = strength;
    _attackCounter = 0;
    _arena.tell(&BattleObserver::superAttackStarted, strength);
}

void SuperAttack::raiseToFullStrength() {
    if (isRunning()) _strength = 1;
}

void SuperAttack::updateAttack(double dt) {
    if (!isRunning()) return;

    _remainder += DAMAGE_PER_FRAME * dt;
    if (_remainder > 1) {
        const int whole = toInt(_remainder);
        _remainder -= whole;
        // With 3 whole points, a challenge of 1.5 and a strength of 0.5, this is 2.25, so 2 points
        // reach each monster before its resistance.
        _enemies.megabombAttack(toInt(whole * _arena.map.challenge() * _strength));
    }

    _attackCounter += dt;
    if (_attackCounter < DURATION) return;
    // The strength is cleared first, so observers already see the attack as over.
    _strength = 0;
    _arena.tell(&BattleObserver::superAttackEnded);
}

void SuperAttack::reset() {
    emptyGauge();
    _strength = 0;
}
