#pragma once

#include "settings/Look.hpp"

/// Fades a screen or a cover within ten frames, along a sine: `setAlpha(_fader.fadeIn(offset))`.
class Fader {
public:
    explicit Fader(double phase = 0) : _phase(phase) {} // GAME_MODE_FADE_TARGET for what shows already.

    // One step, of so many frames; gives the opacity.
    double fadeIn(double offset);
    double fadeOut(double offset);
    bool isIn() const { return _phase == GAME_MODE_FADE_TARGET; }
    bool isOut() const { return _phase == 0; }

private:
    double _phase;
};
