// Plays plans without a display and prints how they fare: see docs/maps.md.

#include "base/Numbers.hpp"
#include "replay/PlanPlayer.hpp"
#include "world/Definitions.hpp"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <span>
#include <string_view>

namespace {

constexpr int DEFAULT_SEEDS = 100;

void replay(const std::filesystem::path& file, int seeds) {
    const Plan plan = Plan::read(file);
    double wins = 0;
    double food = 0;
    double foodSquares = 0;
    double frames = 0;
    double score = 0;
    for (int seed = 1; seed <= seeds; ++seed) {
        // The seeds are always 1 to N, so two plans replayed with the same N meet the same seeds.
        const PlanOutcome outcome = playPlan(plan, seed);
        wins += outcome.isWon;
        food += outcome.food;
        foodSquares += outcome.food * outcome.food;
        frames += outcome.frames;
        score += outcome.score;
    }

    const double meanFood = food / seeds;
    // The spread comes from the sums alone, as the root of the mean square less the squared mean.
    // Food of 2 and 4 has the mean 3 and the mean square 10, so the deviation is 1. When all
    // outcomes are equal, rounding can leave a difference just below 0, whose root would be NaN;
    // hence the maximum.
    const double deviation = std::sqrt(std::max(foodSquares / seeds - meanFood * meanFood, 0.0));
    std::printf(
        "%s\t%d\t%.3f\t%.3f\t%.3f\t%.1f\t%.1f\n", file.filename().c_str(), seeds, wins / seeds, meanFood, deviation,
        frames / seeds, score / seeds);
}

} // namespace

int main(int argc, char** argv) {
    std::span<char*> files(argv + 1, argv + argc);
    int seeds = DEFAULT_SEEDS;
    if (files.size() >= 2 && files[0] == std::string_view("--seeds")) {
        seeds = parseInt(files[1]);
        files = files.subspan(2);
    }
    // A lone "--seeds" is caught by its dash, because the option is only taken when a second word
    // follows. Fewer than 1 seed would leave the averages dividing by 0.
    if (files.empty() || seeds < 1 || files[0][0] == '-') {
        std::fputs("Usage: replay [--seeds N] PLAN...\n", stderr);
        return 2;
    }

    try {
        loadDefinitions();
        // A plan that fails ends the run, but the results of the plans before it have been
        // printed.
        for (const char* file : files) replay(file, seeds);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
