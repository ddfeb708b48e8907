#pragma once

#include "sounds/Recipe.hpp"

#include <array>
#include <vector>

namespace sounds {

/// Rendered samples, from -1 to 1.
struct Recording {
    /// Each frame has the left and the right sample. They are equal in mono.
    std::vector<std::array<double, 2>> frames;
    int channels = 1;

    double seconds() const { return static_cast<double>(frames.size()) / RATE; }
};

/// Plays a recipe in its room and brings it to the loudness of its group.
Recording record(const Recipe& recipe);

/// The figures by which a sound is checked without listening. docs/sounds.md gives their proper ranges.
struct Measurements {
    double seconds = 0;
    double peak = 0; // Decibels; 0 is the loudest that a file can hold.
    /// The loudness in LUFS of the loudest tenth of a second. For a sound longer than three seconds it is the mean.
    double loudness = 0;
    /// The change in decibels on a small speaker, which plays nothing below 400 hertz.
    double phone = 0;
    double silenceBefore = 0; // Seconds.
    double silenceAfter = 0;
};
Measurements measure(const Recording& recording);

} // namespace sounds
