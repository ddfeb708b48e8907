/*
 * Swings a percentage between a lower limit and 100; a step that finds the end reached or passed
 * only clamps and turns.
 */
#include "widgets/Pulse.hpp"

#include "settings/Look.hpp"

double Pulse::step() {
    const bool isAtEnd = _isRising ? _percent >= 100 : _percent <= CONFIRMATION_MIN_FADE;
    if (isAtEnd) {
        _percent = _isRising ? 100 : CONFIRMATION_MIN_FADE;
        _isRising = !_isRising;
    } else {
        _percent += _isRising ? CONFIRMATION_FADE_RATE : -CONFIRMATION_FADE_RATE;
    }
    return _percent / 100;
}
