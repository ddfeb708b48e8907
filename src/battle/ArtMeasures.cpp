/*
 * Works out how wide a monster counts on the map, from a table of picture widths and the monster's
 * scale.
 */
#include "battle/ArtMeasures.hpp"

#include "battle/Arena.hpp"
#include "world/EnemyDefinition.hpp"

#include <algorithm>

// Art without an entry counts as one tile wide before scaling. At scale 2 it is two tiles wide,
// while at scale 0.5 the lower limit brings it back to one.
double ArtMeasures::widthOf(const EnemyDefinition& enemy) const {
    const auto found = enemyWidths.find(enemy.tileset);
    const int width = found == enemyWidths.end() ? TILE_SIZE : found->second;
    return std::max<double>(width * enemy.scale, TILE_SIZE);
}

std::map<std::string, int, std::less<>> ArtMeasures::ownEnemyWidths() {
    return {
        {"bearWarrior", 54},   {"blorrum", 46},     {"catBandit", 44},    {"colossus", 50}, {"crabWarrior", 52},
        {"crystalSpider", 54}, {"cyclops", 54},     {"draconian", 50},    {"dunewrap", 42}, {"ghoul", 46},
        {"gobbler", 46},       {"gravalisk", 54},   {"hornblade", 54},    {"kraken", 48},   {"ninjaPig", 44},
        {"ratMagician", 46},   {"ravenMystic", 44}, {"sharkWarrior", 46}, {"skeleton", 42}, {"treant", 50},
    };
}
