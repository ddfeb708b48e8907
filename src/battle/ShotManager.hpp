#pragma once

#include "battle/Pool.hpp"
#include "battle/shots/DazidiProjectile.hpp"
#include "battle/shots/Projectile.hpp"
#include "battle/shots/StarProjectile.hpp"
#include "battle/shots/StormProjectile.hpp"

#include <cstddef>
#include <span>
#include <vector>

class MapEffectManager;

/// The shots of a battle, of all kinds.
class ShotManager {
public:
    ShotManager(Arena& arena, EnemyManager& enemies, MapEffectManager& craters)
        : _arena(arena), _enemies(enemies), _craters(craters) {}

    /// The shots in flight, the oldest first.
    std::span<AbstractProjectile* const> activeProjectiles() const { return _active; }

    /// Returns the id of the new shot.
    int addProjectile(Tower& tower, const ProjectileDefinition& definition, Enemy& target);
    void removeProjectileById(int id);
    /// The guardian's shots vanish without effect.
    void removeProjectilesOf(const Tower& tower);
    /// All shots vanish without effect.
    void reset();
    void update(double dt);
    /// Lets go of a monster that leaves the map.
    void forget(const Enemy& enemy);

private:
    AbstractProjectile& take(School school);
    void remove(std::size_t index);
    void land(const AbstractProjectile& shot);

    Arena& _arena;
    EnemyManager& _enemies;
    MapEffectManager& _craters;
    Pool<Projectile> _homingShots;
    Pool<StormProjectile> _stormBeams;
    Pool<StarProjectile> _starBeams;
    Pool<DazidiProjectile> _lightnings;
    std::vector<AbstractProjectile*> _active;
};
