#include "Figure.hpp"

#include "platform/painting/StagePainter.hpp"
#include "settings/ScreenNames.hpp"
#include "support/ScriptedServer.hpp"
#include "support/VirtualScreen.hpp"
#include "walkthrough/Player.hpp"

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <memory>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

// What the whole game takes from the machine in a window of 1600 by 1200: memory after long play, and time at rest.
// The files in walkthroughs/ say what is played.
namespace {

constexpr int WIDTH = 1600;
constexpr int HEIGHT = 1200;
constexpr double MEMORY_BUDGET = 200; // Megabytes.
constexpr double GROWTH_BUDGET = 2;   // Percent.
constexpr double REST_BUDGET = 5;     // Percent of one core.
constexpr double REST_SECONDS = 10;
/// Painting every frame of 56 maps would take half an hour. The other screens are painted after each step, because the
/// painter holds the pictures of the last frame that it has painted, and those of an old frame would count as memory.
constexpr int FRAMES_PER_PAINTING_IN_MAP = 60;

using Probe = std::function<double(WalkthroughPlayer&)>;

/// The game of the walkthroughs, with the further line `measure`, which notes what the probe returns.
class ProbedGame : public WalkthroughApplication {
public:
    explicit ProbedGame(Probe probe) : _probe(std::move(probe)) {}

    WalkthroughCommands commands() override {
        const auto measure = [this](WalkthroughPlayer& player, const WalkthroughStep&) {
            figures.push_back(_probe(player));
        };
        WalkthroughCommands all = _game->commands();
        all.push_back({"measure", measure});
        return all;
    }
    void prepare(Device::Options& options) override {
        if (!options.window) _painter.emplace();
        _game->prepare(options);
    }
    void start(Device& device) override { _game->start(device); }
    std::string currentScreen() const override { return _game->currentScreen(); }
    void check() override {
        _game->check();
        if (!_painter) return;
        const bool isInMap = currentScreen().starts_with(GAME_STATE);
        if (!isInMap || ++_framesInMaps % FRAMES_PER_PAINTING_IN_MAP == 0) _painter->paint(Device::current().stage());
    }

    std::vector<double> figures;

private:
    const std::unique_ptr<WalkthroughApplication> _game = makeWalkthroughApplication();
    Probe _probe;
    /// It takes the place of the window's painter when there is no window.
    std::optional<StagePainter> _painter;
    int _framesInMaps = 0;
};

std::vector<double> play(const char* file, Device::Options options, Probe probe) {
    options.width = WIDTH;
    options.height = HEIGHT;
    ProbedGame game(std::move(probe));
    playWalkthrough(std::filesystem::path(WALKTHROUGHS_FOLDER) / file, game, ".", options);
    return game.figures;
}

/// All pages of this process that are in memory, those of shared libraries included.
double residentMegabytes(WalkthroughPlayer&) {
    double allPages = 0;
    double residentPages = 0;
    std::ifstream("/proc/self/statm") >> allPages >> residentPages;
    return residentPages * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

/// The most that this process has had in memory at any moment.
double peakMegabytes() {
    rusage usage {};
    getrusage(RUSAGE_SELF, &usage);
    return static_cast<double>(usage.ru_maxrss) * 1024 / 1e6;
}

/// The processor time of all threads while nobody touches the game, in percent of one core.
double loadAtRest(WalkthroughPlayer& player) {
    const std::clock_t start = std::clock();
    player.passSeconds(REST_SECONDS);
    return 100. * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / REST_SECONDS;
}

/// The same while a server has not yet answered.
double loadWhileWaiting(WalkthroughPlayer& player) {
    ScriptedServer server;
    server.answer("/", {.silent = true});
    const auto request = player.device().network().send({.url = server.address("/")});
    return loadAtRest(player);
}

void measureMemory() {
    const std::vector<double> rounds = play("memory.txt", Device::quiet(), residentMegabytes);
    printFigure("memory", rounds.at(0), MEMORY_BUDGET, "resident, after all maps and screens", "MB");
    printFigure("memory-peak", peakMegabytes(), MEMORY_BUDGET, "resident, at the worst moment of both rounds", "MB");
    printFigure("memory-growth", 100 * (rounds.at(1) / rounds.at(0) - 1), GROWTH_BUDGET, "by a second round", "%");
}

std::vector<double> playInWindow(const char* file, Probe probe) {
    const VirtualScreen screen(WIDTH, HEIGHT);
    if (!screen.isRunning()) throw std::runtime_error("rest: there is no Xvfb to show it on");
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Device::Options options = Device::quiet();
    options.window = options.sound = true;
    options.clock = std::make_shared<RealClock>();
    return play(file, options, std::move(probe));
}

void printLoad(const char* name, double load) {
    printFigure(name, load, REST_BUDGET, "of one core; all threads count", "%");
}

void measureRest() {
    const std::vector<double> loads = playInWindow("rest.txt", loadAtRest);
    printLoad("rest-title", loads.at(0));
    printLoad("rest-paused", loads.at(1));
}

void measureWaiting() {
    printLoad("rest-waiting", playInWindow("waiting.txt", loadWhileWaiting).at(0));
}

/// The game's single instances live as long as the process, so each measurement gets a process of its own.
void runApart(void (*measurement)()) {
    if (fork() != 0) {
        int status = 0;
        wait(&status);
        if (status != 0) std::exit(EXIT_FAILURE);
        return;
    }
    try {
        measurement();
    } catch (const std::exception& error) {
        std::printf("%s\n", error.what());
        std::exit(EXIT_FAILURE);
    }
    std::exit(EXIT_SUCCESS);
}

} // namespace

int main(int argc, char** argv) {
    // The game's log of its calls would bury the figures.
    std::cerr.rdbuf(nullptr);
    std::clog.rdbuf(nullptr);
    if (isWanted(argc, argv, "memory")) runApart(measureMemory);
    if (isWanted(argc, argv, "rest")) {
        runApart(measureRest);
        runApart(measureWaiting);
    }
}
