#include "framework/Fader.hpp"

#include <cmath>

namespace {

constexpr double STEP = GAME_MODE_FADE_INTERVAL * 3;
// Ten steps must complete the fade in spite of rounding errors.
constexpr double EPSILON = 1e-9;

} // namespace

double Fader::fadeIn(double offset) {
    _phase += STEP * offset;
    if (_phase > GAME_MODE_FADE_TARGET - EPSILON) _phase = GAME_MODE_FADE_TARGET;
    return std::sin(_phase);
}

double Fader::fadeOut(double offset) {
    _phase -= STEP * offset;
    if (_phase < EPSILON) _phase = 0;
    return 1 - std::cos(_phase);
}
