#pragma once

#include "settings/Look.hpp"

/// Fades a screen or a cover within ten frames, along a sine: `setAlpha(_fader.fadeIn(offset))`.
class Fader {
public:
    /// Pass GAME_MODE_FADE_TARGET for something that is fully visible already.
    explicit Fader(double phase = 0) : _phase(phase) {}

    // These advance by `offset` frames and return the opacity.
    double fadeIn(double offset);
    double fadeOut(double offset);
    bool isIn() const { return _phase == GAME_MODE_FADE_TARGET; }
    bool isOut() const { return _phase == 0; }

private:
    double _phase;
};
