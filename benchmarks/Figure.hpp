#pragma once

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <limits>
#include <string_view>

/// The best of several runs in milliseconds: the others were disturbed by something else on the machine.
template <class Action> double bestOf(int runs, Action action) {
    double best = std::numeric_limits<double>::infinity();
    while (runs-- > 0) {
        const auto start = std::chrono::steady_clock::now();
        action();
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
        best = std::min(best, taken.count());
    }
    return best;
}

/// Whether the command line asks for this figure: it names it, or none at all.
inline bool isWanted(int argc, char** argv, std::string_view name) {
    return argc < 2 || std::find(argv + 1, argv + argc, name) != argv + argc;
}

/// One line for ./measure. The goal is the highest good ratio of our figure to the yardstick's.
inline void printFigure(const char* name, double ours, double yardstick, double goal, const char* unit = "ms") {
    const double ratio = ours / yardstick;
    std::printf(
        "%s\t%.2f %s\t%.2f %s\t%.2f\t%.2f\t%s\n", name, ours, unit, yardstick, unit, ratio, goal,
        ratio <= goal ? "ok" : "short");
}
