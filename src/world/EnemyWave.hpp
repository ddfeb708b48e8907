#pragma once

#include "base/Random.hpp"
#include "world/EnemyDefinition.hpp"

#include <cstddef>
#include <vector>

/// One wave of a map: its pause, and the pool from which its monsters are drawn.
struct EnemyWave {
    struct Entry {
        /// It is never null, and its challenge is above 0.
        const EnemyDefinition* enemy = nullptr;
        /// The branch to take at crossroads, from 1. With 0, or a branch that is not there, chance decides.
        int path = 0;
        /// The door to come through, from 1. With 0, or a door that is not there, chance decides.
        int start = 0;
    };

    /// The pause before the wave, in seconds.
    int waveTime = 0;
    /// It is never empty.
    std::vector<Entry> pool {};

    /// Draws one random number.
    const Entry& randomEnemy(Random& random) const {
        return pool[static_cast<std::size_t>(random.below(static_cast<int>(pool.size())))];
    }
};
