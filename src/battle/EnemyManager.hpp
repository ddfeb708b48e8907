#pragma once

#include "battle/Enemy.hpp"
#include "battle/Pool.hpp"

#include <cstddef>
#include <span>
#include <vector>

/// The monsters of a battle: it draws a wave, lets it out of the doors, and passes splashes on to neighbours.
class EnemyManager {
public:
    /// Settles what a monster's departure means to the rest of the battle.
    class Listener {
    public:
        /// The monster is dead or has reached the bowl. It is still in the list of active monsters.
        virtual void enemyRemoved(const Enemy& enemy) = 0;

    protected:
        ~Listener() = default;
    };

    EnemyManager(Arena& arena, Listener& listener) : _arena(arena), _listener(listener) {}

    /// The monsters on the map, the oldest first.
    std::span<Enemy* const> activeEnemies() const { return _active; }
    /// Whether every monster of the wave has come and gone.
    bool isWaveOver() const { return _active.empty() && _spawnCount == _drawn.size(); }

    /// Draws monsters until their challenge adds up to the strength, at least one, and lets the first one out.
    void launchWave(const EnemyWave& wave, int strength);
    /// Puts a monster on its door at once, apart from any wave.
    Enemy& spawn(const EnemyWave::Entry& entry);
    void update(double dt, bool isBowlShielded);
    /// Takes all monsters off without telling anybody.
    void reset();

    /// Deals a hit with its splash, and with all chains that follow from it.
    void damage(Enemy& enemy, const Hit& hit);
    void megabombAttack(int amount);

private:
    void spawnNext();
    void remove(std::size_t index);
    void splash(const Enemy& source, const Hit& hit);

    Arena& _arena;
    Listener& _listener;
    Pool<Enemy> _pool;
    std::vector<Enemy*> _active;
    std::vector<const EnemyWave::Entry*> _drawn;
    std::size_t _spawnCount = 0;
    /// It is null once that monster has left the map.
    const Enemy* _lastSpawned = nullptr;
};
