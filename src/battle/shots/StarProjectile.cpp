#include "battle/shots/StarProjectile.hpp"

#include "base/Numbers.hpp"
#include "battle/EnemyManager.hpp"

namespace {

constexpr int FRAMES_PER_SECOND = ProjectSettings::defaultFrameRate();
/// The beam deals its damage this often in a second, spread over all frames.
constexpr double STRIKES_PER_SECOND = 4;

} // namespace

void StarProjectile::start(Enemy& target) {
    _target = &target;
    _level = 0;
    _levelCounter = 0;
}

bool StarProjectile::update(double dt) {
    if (!_target) return false;

    climb(dt);
    _remainder +=
        _definition.damage * _definition.damageMultipliers[_level] * STRIKES_PER_SECOND / FRAMES_PER_SECOND * dt;
    const int damage = toInt(_remainder);
    _remainder -= damage;
    _enemies->damage(*_target, {.school = type(), .damage = damage});
    _aim = _target->position();
    return true;
}

int StarProjectile::levelFrames() const {
    const auto& seconds = _definition.durationCuts;
    return _level < std::ssize(seconds) ? toInt(seconds[_level] * FRAMES_PER_SECOND) : 0;
}

void StarProjectile::climb(double dt) {
    const int frames = levelFrames();
    // A level without a duration is the last one, unless it is the first.
    if (_level > 0 && frames <= 0) return;

    _levelCounter += dt;
    if (_levelCounter <= frames) return;
    _levelCounter = 0;
    ++_level;
    _arena->tell(&BattleObserver::beamLevelRose, *this);
}

void StarProjectile::forget(const Enemy& enemy) {
    if (_target == &enemy) _target = nullptr;
}
