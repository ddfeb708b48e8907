/*
 * Plays the map with the most crowded battle through the interface, and times each frame from the
 * end of the one before. The busiest map is found first by running every map's plan as a bare
 * battle, without a display. TimedGame paints and takes the time in check(), and gathers the
 * frames until takeFrames() empties the list. So main() has to call it at the border of each
 * stretch that it measures: before the map opens, after the tutorial, and after the end screen.
 */
#include "Figure.hpp"

#include "app/BrackleMain.hpp"
#include "platform/painting/StagePainter.hpp"
#include "replay/PlanPlayer.hpp"
#include "settings/ProjectSettings.hpp"
#include "walkthrough/Player.hpp"
#include "walkthrough/game/MapCommands.hpp"
#include "world/MapLibrary.hpp"

#include <cairo.h>

#include <filesystem>
#include <numeric>
#include <utility>
#include <vector>

// The whole game in a window of 1600 by 1200, on its busiest map, played through taps. A frame's time is everything
// from the end of the frame before: the taps, the update and the painting.
namespace {

constexpr int WIDTH = 1600;
constexpr int HEIGHT = 1200;
constexpr double OPENING_BUDGET = 500; // Milliseconds.
constexpr double MEAN_FRAME_BUDGET = 4;
constexpr double FRAME_BUDGET = 33;
/// The end screen has counted its score and shown the medal by then.
constexpr int END_SCREEN_FRAMES = 180;

// Counts the leaves that can be seen. A hidden or fully transparent container takes everything
// below it out of the count, and containers themselves do not count.
int countSprites(const DisplayObject& object) {
    if (!object.visible() || object.alpha() <= 0) return 0;
    const auto* container = dynamic_cast<const Container*>(&object);
    if (!container) return 1;
    int count = 0;
    for (int i = 0; i < container->childCount(); ++i) count += countSprites(*container->childAt(i));
    return count;
}

// Collects the frame times while a walkthrough drives the game. The clock runs on from one check()
// to the next, so the work between them belongs to the later frame.
class TimedGame : public WalkthroughApplication {
public:
    struct Frames {
        std::vector<double> times;
        double sprites = 0; // The sum over all frames.

        double total() const { return std::reduce(times.begin(), times.end()); }
        double count() const { return static_cast<double>(times.size()); }
    };

    /// Returns the frames since the last call.
    Frames takeFrames() {
        // Restarting the clock keeps whatever happened since the last check() out of the next
        // frame.
        _frameStart = std::chrono::steady_clock::now();
        return std::exchange(_frames, {});
    }

    void start(Device& device) override {
        ProjectSettings::setSwitches({.serverTesting = true, .reportServerRequests = false});
        device.stage().add<BrackleMain>(device.stage());
    }

    std::string currentScreen() const override { return currentGameScreen(); }

    void check() override {
        const Stage& stage = Device::current().stage();
        _painter.paint(stage);
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - _frameStart;
        _frames.times.push_back(taken.count());
        // Counted after the time was taken and before the clock starts again, so the counting
        // itself burdens no frame.
        _frames.sprites += countSprites(stage);
        _frameStart = std::chrono::steady_clock::now();
    }

private:
    StagePainter _painter;
    Frames _frames;
    std::chrono::steady_clock::time_point _frameStart;
};

/// How many monsters, shots and guardians an average frame of the plan's battle has.
double meanCrowd(const Plan& plan) {
    Random random(1);
    Battle battle(*plan.map, random);
    PlanPlayer player(plan);
    battle.placePet({.school = plan.pet->school}, *plan.pet->tile);
    battle.start();
    double crowd = 0;
    int frames = 0;
    for (; !battle.isOver(); ++frames) {
        // The plan acts before the update, so what it places is already there in the same frame
        // and is counted after it.
        player.act(battle);
        battle.update(1);
        crowd += static_cast<double>(battle.enemies().size() + battle.shots().size() + battle.towers().size());
    }
    return crowd / frames;
}

std::string findBusiestMap() {
    const auto crowdOf = [](const std::string& mapId) {
        return meanCrowd(Plan::read(std::filesystem::path(PLANS_FOLDER) / (mapId + ".txt")));
    };
    // The projection plays a whole battle for a map, and max compares the means. Every map needs a
    // plan file with its name.
    return std::ranges::max(MapLibrary::getInstance().mapDebugNames(), {}, crowdOf);
}

/// One background and so many sprites of a tile's size, painted on one core with nothing around them.
double bareFrameTime(int sprites) {
    constexpr int SIDE = 80; // Pixels.
    cairo_surface_t* window = cairo_image_surface_create(CAIRO_FORMAT_RGB24, WIDTH, HEIGHT);
    cairo_surface_t* background = cairo_image_surface_create(CAIRO_FORMAT_RGB24, WIDTH, HEIGHT);
    cairo_surface_t* sprite = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, SIDE, SIDE);
    // The sprite keeps its alpha of 0.9, so painting it means blending. The background's format
    // has no alpha, so it covers the window completely.
    for (cairo_surface_t* surface : {background, sprite}) {
        cairo_t* pen = cairo_create(surface);
        cairo_set_source_rgba(pen, 0.9, 0.3, 0.2, 0.9);
        cairo_paint(pen);
        cairo_destroy(pen);
    }

    cairo_t* pen = cairo_create(window);
    const double time = bestOf(50, [&] {
        cairo_set_source_surface(pen, background, 0, 0);
        cairo_paint(pen);
        for (int i = 0; i < sprites; ++i) {
            // The steps scatter the sprites, and the remainders keep them whole inside the window:
            // sprite 20 lands at 1940 % 1520 = 420 and 1180 % 1120 = 60.
            cairo_set_source_surface(pen, sprite, i * 97 % (WIDTH - SIDE), i * 59 % (HEIGHT - SIDE));
            cairo_paint(pen);
        }
    });
    cairo_destroy(pen);
    for (cairo_surface_t* surface : {window, background, sprite}) cairo_surface_destroy(surface);
    return time;
}

} // namespace

int main(int argc, char** argv) {
    const bool wantsOpening = isWanted(argc, argv, "open-map");
    const bool wantsPlay = isWanted(argc, argv, "play-frame");
    if (!wantsOpening && !wantsPlay) return 0;

    Device::Options options = Device::quiet();
    options.width = WIDTH;
    options.height = HEIGHT;
    TimedGame game;
    WalkthroughPlayer player(game, {}, options, 0);
    player.passSeconds(10);
    const std::string mapId = findBusiestMap();
    ProjectSettings::getInstance().powerUpTutorialCompleted = true;

    // Drops the frames of the start, and restarts the clock after the long search for the map.
    game.takeFrames();
    openMap(player, mapId);
    skipTutorial(player);
    // The opening is the sum of all frames from here back to the last call, with the tutorial
    // skipped on the way.
    const double opening = game.takeFrames().total();
    if (wantsOpening) printFigure("open-map", opening, OPENING_BUDGET, "all cores");
    if (!wantsPlay) return 0;

    playPlanByTaps(player, mapId);
    for (int frame = 0; frame < END_SCREEN_FRAMES; ++frame) player.passFrame();
    // Holds the battle and the end screen, but not the opening, which was taken out before.
    const TimedGame::Frames frames = game.takeFrames();
    const double mean = frames.total() / frames.count();
    const Yardstick bare {
        "all cores, beside a bare cairo loop with as many sprites on one",
        bareFrameTime(static_cast<int>(frames.sprites / frames.count()))};
    // The goal is the fixed budget. The bare loop, painted with the mean number of sprites, only
    // appears in the remark.
    printFigure("play-frame", mean, MEAN_FRAME_BUDGET, bare.remark(mean));
    printFigure("play-frame-worst", std::ranges::max(frames.times), FRAME_BUDGET, "all cores");
}
