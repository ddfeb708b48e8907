/*
 * Sets up a battle by hand for tests: short rows are filled up to a whole map, monsters are walked
 * to their spots at once, and run() then steps guardians, shots, craters and enemies in that
 * order.
 */
#include "battle/Skirmish.hpp"

#include <algorithm>
#include <utility>

std::string layoutOf(std::vector<std::string> rows) {
    rows.resize(ProjectSettings::rows(), "x");
    std::string text;
    for (std::string& row : rows) {
        while (std::ranges::count(row, ',') + 1 < ProjectSettings::columns()) row += ",x";
        text += row + '\n';
    }
    return text;
}

Skirmish::Skirmish(const std::vector<std::string>& rows) : map({.layout = layoutOf(rows)}) {}

Enemy& Skirmish::monster(int pixels, int health, EnemyDefinition kind, int door, int branch) {
    kind.speed = 10;
    kind.health = health;
    // The definition goes into a deque because growing a deque at its end leaves earlier elements
    // in place, so the pointer handed over stays good.
    Enemy& enemy = enemies.spawn({.enemy = &kinds.emplace_back(std::move(kind)), .path = branch, .start = door});
    for (int step = 0; step < pixels; ++step) enemy.walk(1, false);
    return enemy;
}

Tower& Skirmish::guardian(School school, std::vector<TowerLevel> levels, int column, int row, AttackType type) {
    const AbstractMapTile& tile = *map.getGridSpot(column, row);
    towers.placeTower(schools.emplace_back(school, type, std::move(levels)), tile);
    return *towers.towerAt(tile);
}

void Skirmish::run(int updates, double dt) {
    for (int count = 0; count < updates; ++count) {
        ++diary.update;
        towers.update(dt, enemies.activeEnemies());
        shots.update(dt);
        craters.update(dt, enemies.activeEnemies());
        enemies.update(0, false);
    }
}

void Skirmish::enemyRemoved(const Enemy& enemy) {
    towers.forget(enemy);
    shots.forget(enemy);
}

EnemyDefinition taking(School school, double multiplier) {
    EnemyDefinition kind;
    // A multiplier of exactly 1 goes to vulnerability.
    auto& list = multiplier < 1 ? kind.resistance : kind.vulnerability;
    list[indexOf(school)] = multiplier;
    return kind;
}
