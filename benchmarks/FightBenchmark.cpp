#include "Figure.hpp"
#include "base/Random.hpp"
#include "replay/PlanPlayer.hpp"
#include "world/Definitions.hpp"

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

namespace {

/// All plans, beside the time that they may take at 30,000 times the speed of play.
void measurePlans() {
    constexpr double WANTED_SPEED = 30'000;
    std::vector<Plan> plans;
    for (const auto& file : std::filesystem::directory_iterator(PLANS_FOLDER)) plans.push_back(Plan::read(file));

    double frames = 0;
    const double ours = bestOf(10, [&] {
        frames = 0;
        for (const Plan& plan : plans) frames += playPlan(plan, 1).frames;
    });
    const double playedMilliseconds = frames * 1000 / ProjectSettings::defaultFrameRate();
    printFigure("fight", ours, playedMilliseconds / WANTED_SPEED, "one thread; the goal is 30,000 times real time");
}

/// Four doors whose roads run along every third row, and join in the last column.
std::string crowdLayout() {
    const int lastRow = ProjectSettings::rows() - 1;
    std::string layout;
    for (int row = 0; row <= lastRow; ++row) {
        const bool isRoad = row % 3 == 1;
        layout += isRoad ? 's' + std::to_string(row / 3 + 1) : "x";
        for (int column = 2; column < ProjectSettings::columns(); ++column) layout += isRoad ? ",r" : ",x";
        layout += row == 0 ? ",x\n" : row < lastRow ? ",d\n" : ",e\n";
    }
    return layout;
}

/// Slow monsters that never die, spread along the roads, between guardians of all schools. No wave could bring so many
/// at once, so it is put together from the parts of a battle.
class Crowd final : EnemyManager::Listener {
public:
    Crowd(int monsters, int guardians) {
        constexpr int ROAD_PIXELS = 15 * TILE_SIZE;
        for (int count = 0; count < monsters; ++count) {
            _enemies.spawn({.enemy = &_kind}).walk(10.0 * ROAD_PIXELS * count / monsters, false);
        }
        while (std::ssize(_towers.activeTowers()) < guardians) {
            const int column = _random.below(ProjectSettings::columns());
            const AbstractMapTile& tile = *_map.getGridSpot(column, _random.below(ProjectSettings::rows()));
            if (tile.isPath() || _towers.towerAt(tile)) continue;
            const School school = GUARDIAN_SCHOOLS[_towers.activeTowers().size() % GUARDIAN_SCHOOLS.size()];
            _towers.placeTower(*TowerLibrary::getInstance().getTowerDefinition(school), tile);
        }
    }

    void step() {
        _towers.update(1, _enemies.activeEnemies());
        _shots.update(1);
        _craters.update(1, _enemies.activeEnemies());
        _enemies.update(1, false);
    }

private:
    void enemyRemoved(const Enemy&) override { throw std::logic_error("The crowd must stay as large as it is."); }

    static EnemyDefinition undyingKind() {
        EnemyDefinition kind {.tileset = "skeleton", .speed = 1, .health = 1'000'000'000};
        kind.resistance[indexOf(School::Death)] = 0;
        return kind;
    }

    const EnemyDefinition _kind = undyingKind();
    const Map _map {{.layout = crowdLayout()}};
    Random _random {1};
    Arena _arena {.map = _map, .random = _random};
    EnemyManager _enemies {_arena, *this};
    MapEffectManager _craters {_arena};
    ShotManager _shots {_arena, _enemies, _craters};
    TowerManager _towers {_arena, _shots};
};

/// The mean microseconds of a step, over several attacks of every guardian.
double timeCrowdStep(int monsters, int guardians) {
    constexpr int STEPS = 600;
    Crowd crowd(monsters, guardians);
    const double milliseconds = processorTime([&] {
        for (int step = 0; step < STEPS; ++step) crowd.step();
    });
    return milliseconds * 1000 / STEPS;
}

/// A step of a large crowd, beside one of half its size, and beside a millisecond.
void measureCrowd() {
    constexpr int ROUNDS = 101;
    const Round round = medianRound(
        ROUNDS, [] { return timeCrowdStep(200, 120); }, [] { return timeCrowdStep(100, 60); });
    printRatio("fight-crowd", round.ours, {"one thread, beside half the crowd", round.yardstick}, 4.5, "us");
    printFigure("fight-step", round.ours, 1000, "one thread", "us");
}

} // namespace

int main(int argc, char** argv) {
    loadDefinitions();
    if (isWanted(argc, argv, "fight")) measurePlans();
    if (isWanted(argc, argv, "fight-crowd") || isWanted(argc, argv, "fight-step")) measureCrowd();
}
