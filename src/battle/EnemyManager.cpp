/*
 * Keeps the active monsters in order of age and takes them from spawn to removal. A wave is drawn
 * in full at its launch and then let out one by one, as the door becomes clear. Hits only change a
 * monster's state; the list shrinks in update() or reset(), which lets splashes nest while the
 * list is being read.
 */
#include "battle/EnemyManager.hpp"

#include "base/Numbers.hpp"

#include <algorithm>

namespace {

/// What a splash does to the neighbours of the monster that was hit. They pass nothing on.
Hit splashOf(Hit hit) {
    hit.damage = hit.splashDamage;
    hit.instantKillChance = hit.splashKillChance;
    hit.splashRadius = 0;
    hit.splashKillChance = 0;
    return hit;
}

} // namespace

void EnemyManager::launchWave(const EnemyWave& wave, int strength) {
    _drawn.clear();
    _spawnCount = 0;
    double challenge = 0;
    do {
        _drawn.push_back(&wave.randomEnemy(_arena.random));
        challenge += _drawn.back()->enemy->challenge;
    } while (challenge < strength);
    spawnNext();
}

Enemy& EnemyManager::spawn(const EnemyWave::Entry& entry) {
    Enemy& enemy = _pool.take();
    enemy = Enemy(_arena, entry);
    _active.push_back(&enemy);
    return enemy;
}

void EnemyManager::spawnNext() {
    _lastSpawned = &spawn(*_drawn[_spawnCount++]);
}

void EnemyManager::update(double dt, bool isBowlShielded) {
    // A null pointer means that the last one out has already gone, so it cannot block the door.
    const bool isDoorClear = !_lastSpawned || _lastSpawned->startTileClear();
    if (_spawnCount < _drawn.size() && isDoorClear) spawnNext();

    // Going backwards keeps the indices still to come valid when remove() erases an entry.
    for (std::size_t index = _active.size(); index-- > 0;) {
        Enemy& enemy = *_active[index];
        enemy.updateStatus(dt);
        if (enemy.isLeaving()) {
            remove(index);
        } else {
            enemy.walk(dt, isBowlShielded);
        }
    }
}

void EnemyManager::remove(std::size_t index) {
    Enemy& enemy = *_active[index];
    // The listener comes first, while the object is still in use; once given back, it may be taken
    // by the next spawn.
    _listener.enemyRemoved(enemy);
    if (_lastSpawned == &enemy) _lastSpawned = nullptr;
    _active.erase(_active.begin() + static_cast<std::ptrdiff_t>(index));
    _pool.giveBack(enemy);
}

void EnemyManager::reset() {
    for (Enemy* enemy : _active) _pool.giveBack(*enemy);
    _active.clear();
    _drawn.clear();
    _spawnCount = 0;
    _lastSpawned = nullptr;
}

void EnemyManager::damage(Enemy& enemy, const Hit& hit) {
    // A monster that was already dead returns false, so a chain cannot run in circles: each
    // further chain needs a new kill.
    if (enemy.damage(hit) && hit.splashRadius > 0) splash(enemy, hit);
}

void EnemyManager::splash(const Enemy& source, const Hit& hit) {
    Hit passedOn = splashOf(hit);
    int radius = toInt(hit.splashRadius);
    if (hit.chain && source.health() <= 0) {
        // A radius of 50 with a chainMod of 1.5 and a multiplier of 1 grows to 75, which a maximum
        // of 64 then cuts to 64.
        const double grown = hit.splashRadius * hit.chainMod * source.definition().multiplier(hit.school);
        radius = std::min(toInt(grown), toInt(hit.maxSplashRadius));
        passedOn.splashRadius = radius;
        _arena.tell(&BattleObserver::chainDeath, source, 2 * radius);
    }

    // A hit moves nobody and takes nobody off the list, so nested splashes cannot change who is a victim here.
    for (Enemy* victim : _active) {
        if (victim != &source && isWithin(victim->position(), source.position(), radius)) damage(*victim, passedOn);
    }
}

void EnemyManager::megabombAttack(int amount) {
    for (Enemy* enemy : _active) enemy->damage({.school = School::Megabomb, .damage = amount});
}
