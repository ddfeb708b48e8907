#include "platform/device/FramePace.hpp"

#include <algorithm>
#include <cmath>

namespace {

constexpr double LONGEST_STEP = 250; // Milliseconds.
constexpr double TOLERANCE = 1e-6;   // Frames: sums of thirds of milliseconds are never exact.

} // namespace

bool FramePace::next(double runTime, double framesPerSecond) {
    const double period = 1000 / framesPerSecond;
    if (period != _period) { // Frames of another length count from here.
        _last = _period == 0 ? runTime - period : runTime;
        _period = period;
    }
    const double frames = std::floor((runTime - _last) / period + TOLERANCE);
    if (frames < 1) return false;
    _last += frames * period;
    const double maxFrames = std::max(std::floor(LONGEST_STEP / period + TOLERANCE), 1.);
    _playTime += std::min(std::min(frames, maxFrames) * period, LONGEST_STEP);
    return true;
}
