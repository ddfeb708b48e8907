#include "framework/Fader.hpp"

#include <cmath>

namespace {

constexpr double STEP = GAME_MODE_FADE_INTERVAL * 3;
constexpr double HAIR = 1e-9; // Ten steps are the whole way, whatever adding them up gives.

} // namespace

double Fader::fadeIn(double offset) {
    _phase += STEP * offset;
    if (_phase > GAME_MODE_FADE_TARGET - HAIR) _phase = GAME_MODE_FADE_TARGET;
    return std::sin(_phase);
}

double Fader::fadeOut(double offset) {
    _phase -= STEP * offset;
    if (_phase < HAIR) _phase = 0;
    return 1 - std::cos(_phase);
}
