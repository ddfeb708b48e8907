#pragma once

#include "base/Random.hpp"
#include "battle/Battle.hpp"

#include <deque>
#include <string>
#include <vector>

/// A straight road along the top row, from a door in column 0 to the bowl in column 17.
inline const std::vector<std::string> TOP_ROAD {"s,r,r,r,r,r,r,r,r,r,r,r,r,r,r,r,r,e"};

/// A layout text of which only the top-left part is given. The rest is bare ground.
std::string layoutOf(std::vector<std::string> rows);

/// Writes down the moments that tests ask about.
struct Diary : BattleObserver {
    /// The test counts its updates here.
    int update = 0;
    std::vector<int> attackUpdates;
    std::vector<int> launchUpdates;
    std::vector<Spot> launchAims;
    std::vector<int> hitUpdates;
    std::vector<int> riseUpdates;
    std::vector<int> chainDiameters;
    std::vector<int> hopRadii;
    std::vector<int> moonBonuses;
    std::vector<int> waveUpdates;
    int instantKills = 0;
    int endings = 0;

    void attackStarted(const Tower&) override { attackUpdates.push_back(update); }
    void shotLaunched(const AbstractProjectile& shot) override {
        launchUpdates.push_back(update);
        launchAims.push_back(shot.aim());
    }
    void shotHit(const AbstractProjectile&) override { hitUpdates.push_back(update); }
    void beamLevelRose(const AbstractProjectile&) override { riseUpdates.push_back(update); }
    void chainDeath(const Enemy&, int diameter) override { chainDiameters.push_back(diameter); }
    void lightningHopped(const AbstractProjectile&, int, int, int radius) override { hopRadii.push_back(radius); }
    void enemyKilled(const Enemy&, int moonBonus) override { moonBonuses.push_back(moonBonus); }
    void waveLaunched(int) override { waveUpdates.push_back(update); }
    void enemyInstantlyKilled(const Enemy&) override { ++instantKills; }
    void battleEnded() override { ++endings; }

    virtual ~Diary() = default;
};

/// The parts of a battle without waves or silver. Monsters stand where the test puts them.
struct Skirmish final : EnemyManager::Listener {
    explicit Skirmish(const std::vector<std::string>& rows = TOP_ROAD);

    /// A monster that walks one pixel a frame, put this far along its road.
    Enemy& monster(int pixels, int health = 1000, EnemyDefinition kind = {}, int door = 1, int branch = 1);
    Tower& guardian(
        School school, std::vector<TowerLevel> levels, int column, int row, AttackType type = AttackType::First);
    /// Updates the guardians, shots and craters, and takes dead monsters off. Nobody walks.
    void run(int updates, double dt = 1);
    void kill(Enemy& enemy) { enemies.damage(enemy, {.damage = enemy.health()}); }

    void enemyRemoved(const Enemy& enemy) override;

    Map map;
    Random random {1};
    Diary diary;
    Arena arena {.map = map, .random = random, .observers = {&diary}};
    EnemyManager enemies {arena, *this};
    MapEffectManager craters {arena};
    ShotManager shots {arena, enemies, craters};
    TowerManager towers {arena, shots};
    std::deque<EnemyDefinition> kinds;
    std::deque<TowerDefinition> schools;
};

/// A kind of monster that takes this multiple of a school's damage.
EnemyDefinition taking(School school, double multiplier);
