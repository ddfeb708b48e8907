/*
 * Walks a monster along linked path tiles and wears it down with hits, slows and burns.
 * EnemyManager calls updateStatus() once a step and then walk(), unless the monster is leaving.
 * Death and the end of the path both just set _isLeaving, and the manager does the removal. A
 * crater's slow is gathered between two walks, and walk() uses it up.
 */
#include "battle/Enemy.hpp"

#include "base/Numbers.hpp"
#include "base/Random.hpp"
#include "world/Map.hpp"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr double PIXELS_PER_SPEED_POINT = 0.1;
/// The shield stops monsters that are this many steps from the bowl, or fewer.
constexpr int SHIELDED_STEPS = 1;

/// Turns a wish that counts from 1 into an index. When there is no such choice, chance decides.
int choose(int wish, int count, Random& random) {
    return wish >= 1 && wish <= count ? wish - 1 : random.below(count);
}

} // namespace

bool Enemy::Timer::advance(double dt) {
    if (!isRunning) return false;
    counter += dt;
    isRunning = counter < frames;
    return !isRunning;
}

Enemy::Enemy(Arena& arena, const EnemyWave::Entry& entry)
    : _arena(&arena), _definition(entry.enemy), _id(arena.newId()), _health(entry.enemy->health),
      _width(arena.art.widthOf(*entry.enemy)), _pathNumber(entry.path) {
    const auto doors = arena.map.pathStarts();
    _currentTile = doors[choose(entry.start, static_cast<int>(doors.size()), arena.random)];
    _targetTile = _currentTile->getNextTile();
    _position = {_currentTile->x(), _currentTile->y()};
}

bool Enemy::damage(const Hit& hit) {
    const double multiplier = _definition->multiplier(hit.school);
    const double killChance = hit.instantKillChance * multiplier;
    // The draw comes before the check for death, so a hit with a kill chance uses up a random
    // number even on a dead monster.
    const bool isInstantKill = killChance > 0 && _arena->random.next() <= killChance;
    if (_health <= 0) return false;

    if (isInstantKill) {
        loseHealth(_health);
        _arena->tell(&BattleObserver::enemyInstantlyKilled, *this);
        return true;
    }

    // Without this check, a hit that has a duration but no slow would pull the modifier down to 0
    // and stop the monster.
    if (hit.slow > 0) slowDown(hit.slow, hit.slowDuration, multiplier);
    setOnFire(hit.dotDamage, hit.dotDuration, multiplier);
    // With 5 damage and a multiplier of 0.5 this is 2.5 + 0.5, so the monster loses 3.
    loseHealth(toInt(hit.damage * multiplier + 0.5));
    if (_health > 0) _arena->tell(&BattleObserver::enemyHurt, *this, hit.school);
    return true;
}

void Enemy::addEnvironmentEffect(double slow, double dotDamage, int dotDuration) {
    _environmentSlowModifier = std::min(_environmentSlowModifier, slow);
    setOnFire(dotDamage, dotDuration, _definition->multiplier(School::Fire));
}

// A slow or a burn that would last no frame must not cut a running one short.
void Enemy::slowDown(double factor, int frames, double multiplier) {
    // The multiplier acts on length and strength alike: 40 frames at 0.5 with a multiplier of 2
    // become 80 frames at 0.25. A multiplier of 0 gives no length, and so returns before the
    // division.
    const int length = toInt(frames * multiplier);
    if (length <= 0) return;
    _slowModifier = std::min(_slowModifier, factor / multiplier);
    _slow.start(length);
}

void Enemy::setOnFire(double damagePerFrame, int frames, double multiplier) {
    const int length = toInt(frames * multiplier);
    if (length <= 0) return;
    _dotDamage = std::max(_dotDamage, damagePerFrame * multiplier);
    _burn.start(length);
}

void Enemy::loseHealth(int amount) {
    _health -= amount;
    if (_health <= 0) _isLeaving = true;
}

void Enemy::updateStatus(double dt) {
    if (_slow.advance(dt)) _slowModifier = 1;

    if (_burn.isRunning) {
        _dotRemainder += _dotDamage * dt;
        // At 0.4 a frame the remainder goes 0.4, 0.8, 1.2; then 1 point is taken and 0.2 stays.
        if (_dotRemainder > 1) {
            const int whole = toInt(_dotRemainder);
            _dotRemainder -= whole;
            loseHealth(whole);
        }
        _burn.advance(dt);
    }

    // Marks arrive between two updates, so a mark shows for one step and must be renewed to last.
    _isMoonMarked = _hasNewMoonMark;
    _hasNewMoonMark = false;
}

void Enemy::walk(double dt, bool isBowlShielded) {
    const double pace = _definition->speed * PIXELS_PER_SPEED_POINT * _slowModifier * _environmentSlowModifier;
    const double step = pace * dt + _leftoverMove;
    const int pixels = toInt(step);
    _leftoverMove = step - pixels;
    _environmentSlowModifier = 1;
    walkPixels(pixels, isBowlShielded);
}

// Both directions get the whole distance, so a monster that turns from a level road onto an upright one covers it
// twice in that step. The maps are tuned to this.
void Enemy::walkPixels(int distance, bool isBowlShielded) {
    // The check runs again for each tile passed in a step, so a monster that comes next to the
    // bowl stops there and loses the rest of its distance.
    if (isBowlShielded && pathCountToEnd() <= SHIELDED_STEPS) return;

    if (const int gap = _targetTile->x() - _position.x; gap != 0) {
        _facing = gap > 0 ? Facing::Right : Facing::Left;
        _position.x += gap > 0 ? distance : -distance;
        if (distance >= std::abs(gap)) arrive(distance - std::abs(gap), isBowlShielded);
    }
    if (const int gap = _targetTile->y() - _position.y; gap != 0) {
        _position.y += gap > 0 ? distance : -distance;
        if (distance >= std::abs(gap)) arrive(distance - std::abs(gap), isBowlShielded);
    }
}

void Enemy::arrive(int overshoot, bool isBowlShielded) {
    _startTileClear = true;
    _currentTile = _targetTile;
    // Snapping to the tile takes back the pixels walked past it; the overshoot is then walked
    // towards the next tile.
    _position = {_currentTile->x(), _currentTile->y()};

    const PathMapTile* next = _currentTile->getNextTile(chooseBranch());
    if (!next) {
        _isLeaving = true;
        return;
    }
    _targetTile = next;
    if (overshoot > 0) walkPixels(overshoot, isBowlShielded);
}

// A path number that is out of range is drawn afresh at each crossroad.
int Enemy::chooseBranch() const {
    if (!_currentTile->isCrossroad()) return 0;
    return choose(_pathNumber, _currentTile->numberOfNextTiles(), _arena->random);
}
