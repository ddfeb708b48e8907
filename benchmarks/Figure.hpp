#pragma once

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <iterator>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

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

/// The processor time that this thread takes, in milliseconds. Other programs disturb it far less than real time.
template <class Action> double processorTime(Action action) {
    const auto now = [] {
        timespec time {};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    const double start = now();
    action();
    return now() - start;
}

struct Round {
    double ours;
    double yardstick;

    double ratio() const { return ours / yardstick; }
};

/// Times both sides in turn, so that whatever else runs on the machine disturbs both alike. Each side returns its time.
/// The result is the round with the median ratio.
template <class Ours, class Other> Round medianRound(int count, Ours timeOurs, Other timeYardstick) {
    std::vector<Round> rounds;
    while (count-- > 0) {
        const double ours = timeOurs();
        rounds.push_back({ours, timeYardstick()});
    }
    const auto middle = rounds.begin() + std::ssize(rounds) / 2;
    std::ranges::nth_element(rounds, middle, {}, &Round::ratio);
    return *middle;
}

/// Whether the command line asks for this figure: it names it, or none at all.
inline bool isWanted(int argc, char** argv, std::string_view name) {
    return argc < 2 || std::find(argv + 1, argv + argc, name) != argv + argc;
}

/// Prints one line for ./measure: the figure, its goal, and a remark that names the threads and any yardstick.
inline void printFigure(const char* name, double ours, double goal, std::string_view remark, const char* unit = "ms") {
    const char* verdict = ours <= goal ? "ok" : "short";
    std::printf("%s\t%.2f %s\t%.2f %s\t%s\t%s\n", name, ours, unit, goal, unit, verdict, std::string(remark).c_str());
    std::fflush(stdout);
}

/// What something else took for the same work, in the same run.
struct Yardstick {
    /// Names the threads on both sides, and the yardstick.
    std::string_view description;
    double value;

    /// The remark for a figure that stands beside this yardstick.
    std::string remark(double ours) const {
        char ratio[64];
        std::snprintf(ratio, sizeof ratio, ": %.2f, ratio %.2f", value, ours / value);
        return std::string(description) + ratio;
    }
};

/// Prints a figure whose goal is a multiple of a yardstick.
inline void printRatio(const char* name, double ours, Yardstick yardstick, double maxRatio, const char* unit = "ms") {
    printFigure(name, ours, maxRatio * yardstick.value, yardstick.remark(ours), unit);
}
