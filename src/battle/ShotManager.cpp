/*
 * Takes shots from one pool per class, lets them run, and returns each to its own pool when it
 * ends. In update(), a shot that is finished first lands, if it hit, and is then removed. The
 * other removals skip the landing, so they lay no crater and report no hit.
 */
#include "battle/ShotManager.hpp"

#include "battle/MapEffectManager.hpp"

int ShotManager::addProjectile(Tower& tower, const ProjectileDefinition& definition, Enemy& target) {
    AbstractProjectile& shot = take(definition.type);
    _active.push_back(&shot);
    shot.activate({.arena = _arena, .enemies = _enemies, .tower = tower, .target = target, .definition = definition});
    // A pooled object comes as it was given back, so the shot is reported only after activate()
    // has set it up.
    _arena.tell(&BattleObserver::shotLaunched, shot);
    return shot.id();
}

AbstractProjectile& ShotManager::take(School school) {
    switch (school) {
    case School::Storm: return _stormBeams.take();
    case School::Star: return _starBeams.take();
    case School::Dazidi: return _lightnings.take();
    default: return _homingShots.take();
    }
}

void ShotManager::remove(std::size_t index) {
    AbstractProjectile& shot = *_active[index];
    _active.erase(_active.begin() + static_cast<std::ptrdiff_t>(index));
    // The kind must match the class that take() chose, because it decides both the cast and the
    // pool.
    switch (shot.kind()) {
    case ShotKind::Homing: _homingShots.giveBack(static_cast<Projectile&>(shot)); break;
    case ShotKind::StormBeam: _stormBeams.giveBack(static_cast<StormProjectile&>(shot)); break;
    case ShotKind::StarBeam: _starBeams.giveBack(static_cast<StarProjectile&>(shot)); break;
    case ShotKind::ChainLightning: _lightnings.giveBack(static_cast<DazidiProjectile&>(shot)); break;
    }
}

void ShotManager::removeProjectileById(int id) {
    for (std::size_t index = _active.size(); index-- > 0;) {
        if (_active[index]->id() == id) remove(index);
    }
}

void ShotManager::removeProjectilesOf(const Tower& tower) {
    for (std::size_t index = _active.size(); index-- > 0;) {
        if (_active[index]->hasBaseTower(tower)) remove(index);
    }
}

void ShotManager::reset() {
    while (!_active.empty()) remove(_active.size() - 1);
}

void ShotManager::update(double dt) {
    for (std::size_t index = _active.size(); index-- > 0;) {
        AbstractProjectile& shot = *_active[index];
        if (shot.update(dt)) continue;
        if (shot.targetHit()) land(shot);
        remove(index);
    }
}

void ShotManager::land(const AbstractProjectile& shot) {
    if (shot.type() == School::Sun) _craters.addCrater(shot.aim(), shot.definition());
    _arena.tell(&BattleObserver::shotHit, shot);
}

void ShotManager::forget(const Enemy& enemy) {
    // The monster's object will be reused, so a shot that held on to its address could end up
    // following a different monster.
    for (AbstractProjectile* shot : _active) shot->forget(enemy);
}
