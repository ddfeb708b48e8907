/*
 * Answers questions about a map from its fixed definition: difficulty, monsters, medals and
 * whether it is unlocked. Nothing is cached, so each call computes its result anew.
 */
#include "world/Map.hpp"

#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <iterator>
#include <utility>

// The base class is initialised first and reads the layout and the key, so the definition may be
// moved only afterwards, into the member.
Map::Map(MapDefinition definition)
    : MapLayout(definition.layout, definition.debugName), _definition(std::move(definition)) {}

std::string_view Map::challengeText() const {
    constexpr std::string_view NAMES[] {"Easy", "Medium", "Hard", "Extreme", "Insane", "Zelmire"};
    // There are six names for 1 to 6. A challenge of 7 has none and becomes "Impossible", as does
    // anything else out of range.
    if (challenge() < 1 || challenge() > std::ssize(NAMES)) return "Impossible";
    return NAMES[challenge() - 1];
}

int Map::superCooldown() const {
    return _definition.superCooldownSeconds * ProjectSettings::defaultFrameRate();
}

std::vector<const EnemyDefinition*> Map::enemyList() const {
    std::vector<const EnemyDefinition*> kinds;
    for (const EnemyWave& wave : waveList()) {
        for (const EnemyWave::Entry& entry : wave.pool) {
            // Kinds are compared by address, so two waves with the same definition give one entry.
            // The search keeps the order of appearance, which a set of pointers would lose.
            if (std::ranges::find(kinds, entry.enemy) == kinds.end()) kinds.push_back(entry.enemy);
        }
    }
    return kinds;
}

std::string_view Map::findMedal(int score) const {
    // The checks go upwards and rely on bronze <= silver <= gold. Reaching a score exactly is
    // enough: with 100, 200 and 300, a score of 200 earns silver.
    if (score < bronzeScore()) return "";
    if (score < silverScore()) return "bronze";
    if (score < goldScore()) return "silver";
    return "gold";
}

int Map::findNextMedalScore(int score) const {
    if (score < bronzeScore()) return bronzeScore();
    if (score < silverScore()) return silverScore();
    return goldScore();
}

bool Map::hasConsolationPrize(int score) const {
    // Both limits are exclusive: the consolation score itself wins nothing yet, and from bronze on
    // the medal takes its place.
    return score > _definition.consolationScore && score < bronzeScore();
}

bool Map::checkLockStatus(std::span<const std::string> completedMaps) const {
    // A map without requirements is unlocked for everyone, since all_of is true for an empty list.
    return std::ranges::all_of(requirementList(), [&](const std::string& required) {
        return std::ranges::find(completedMaps, required) != completedMaps.end();
    });
}
