#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

namespace sounds {

constexpr double RATE = 44100;                // Samples a second.
constexpr double TURN = 2 * std::numbers::pi; // A full circle.

/// A state variable filter with low-pass, high-pass and band-pass outputs. It stays stable when it is retuned while it
/// runs.
class Filter {
public:
    /// The narrowness is the filter's Q: 0.5 is wide, and 4 whistles.
    static constexpr double USUAL_NARROWNESS = .7;

    /// The three outputs for the last sample.
    double low = 0, high = 0, band = 0;

    explicit Filter(double hertz = 1000, double narrowness = USUAL_NARROWNESS) { tune(hertz, narrowness); }

    void tune(double hertz, double narrowness) {
        _pitch = std::tan(TURN / 2 * std::min(hertz / RATE, .45));
        _damping = 1 / narrowness;
    }

    void feed(double sample) {
        const double middle = (_first + _pitch * (sample - _second)) / (1 + _pitch * (_pitch + _damping));
        low = _second + _pitch * middle;
        band = _damping * middle;
        high = sample - band - low;
        _first = 2 * middle - _first;
        _second = 2 * low - _second;
    }

private:
    double _pitch = 0, _damping = 0;
    double _first = 0, _second = 0; // The states of the two integrators.
};

} // namespace sounds
