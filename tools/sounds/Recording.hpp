#pragma once

#include "sounds/Recipe.hpp"

#include <array>
#include <vector>

namespace sounds {

/// What the microphones heard, from -1 to 1.
struct Recording {
    std::vector<std::array<double, 2>> frames; // Left and right, alike in mono.
    int channels = 1;

    double seconds() const { return static_cast<double>(frames.size()) / RATE; }
};

/// Plays a recipe in its room and brings it to the loudness of its group.
Recording record(const Recipe& recipe);

/// What can be told about a sound without ears. docs/sounds.md says what is right.
struct Measurements {
    double seconds = 0;
    double peak = 0;          // Decibels; 0 is the loudest that a file can hold.
    double loudness = 0;      // LUFS: of the loudest tenth of a second; over three seconds the mean.
    double phone = 0;         // Decibels that change on a small speaker, which plays nothing below 400 hertz.
    double silenceBefore = 0; // Seconds.
    double silenceAfter = 0;
};
Measurements measure(const Recording& recording);

} // namespace sounds
