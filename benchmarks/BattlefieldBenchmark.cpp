#include "Figure.hpp"

#include "battle/Battle.hpp"
#include "battlefield/Battlefield.hpp"
#include "battlefield/map/TileArt.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "platform/display/Stage.hpp"
#include "platform/painting/StagePainter.hpp"
#include "settings/CacheCategories.hpp"
#include "world/Definitions.hpp"
#include "world/MapLibrary.hpp"

#include <numeric>

// The view of a battle in a window of 1600 by 1200. The yardsticks are the times that the game may take.
namespace {

constexpr double DENSITY = 2.5;
constexpr double OPENING_BUDGET = 500; // Milliseconds, as the others.
constexpr double MEAN_FRAME_BUDGET = 4;
constexpr double FRAME_BUDGET = 33;

struct Scene {
    explicit Scene(const Map& map) : battle(std::make_shared<Battle>(map, random)) {
        field.setScale(DENSITY);
        field.setPosition(stage.corner().x, stage.corner().y);
        for (const School school : GUARDIAN_SCHOOLS) field.expectSchool(school);
        field.drawAhead();
        painter.paint(stage);
    }

    void playFrame() {
        battle->update(1);
        field.update(1);
        painter.paint(stage);
    }

    Random random {1};
    std::shared_ptr<Battle> battle;
    Stage stage {1600, 1200};
    Battlefield& field = stage.add<Battlefield>(battle, [](std::string_view) {});
    StagePainter painter;
};

/// The slowest of all maps. The first also pays for reading the art files.
void measureOpening() {
    double slowest = 0;
    for (int i = 0; i < MapLibrary::getInstance().mapCount(); ++i)
        slowest = std::max(slowest, bestOf(1, [&] { const Scene scene(*MapLibrary::getInstance().mapAt(i)); }));
    printFigure("field-open", slowest, OPENING_BUDGET, "all cores");
}

/// Two guardians of each school stand at the road of the last map, and are upgraded whenever the silver allows.
std::vector<double> frameTimes() {
    const Map& map = *MapLibrary::getInstance().mapAt(MapLibrary::getInstance().mapCount() - 1);
    Scene scene(map);
    Battle& battle = *scene.battle;
    for (const AbstractMapTile* tile : allTiles(map)) {
        const AbstractMapTile* below = map.getGridSpot(tile->column(), tile->row() + 1);
        const std::size_t placed = battle.towers().size();
        if (below && below->isPath() && placed < 2 * GUARDIAN_SCHOOLS.size())
            battle.placeTower(GUARDIAN_SCHOOLS[placed % GUARDIAN_SCHOOLS.size()], *tile);
    }
    battle.start();
    std::vector<double> times;
    while (!battle.isOver()) {
        for (const Tower* tower : battle.towers()) battle.upgradeTower(tower->tile());
        times.push_back(bestOf(1, [&] { scene.playFrame(); }));
    }
    return times;
}

// Both runs play the same fight, so the better time of each frame leaves out what else ran on the machine.
void measureFrames() {
    std::vector<double> times = frameTimes();
    std::ranges::transform(times, frameTimes(), times.begin(), [](double a, double b) { return std::min(a, b); });
    const double mean = std::reduce(times.begin(), times.end()) / static_cast<double>(times.size());
    printFigure("field-frame", mean, MEAN_FRAME_BUDGET, "all cores");
    printFigure("field-frame-worst", std::ranges::max(times), FRAME_BUDGET, "all cores");
}

} // namespace

int main(int argc, char** argv) {
    for (const std::string_view category : CACHE_CATEGORIES) BitmapCacheManager::getInstance().addCategory(category);
    loadDefinitions();
    ProjectSettings::getInstance().setProjectScale(DENSITY);
    if (isWanted(argc, argv, "field-open")) measureOpening();
    if (isWanted(argc, argv, "field-frame")) measureFrames();
}
