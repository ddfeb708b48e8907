#pragma once

#include <string_view>
#include <vector>

/// The words of a recipe. Whoever cannot read one throws std::runtime_error with a text for the recipe's author.
namespace sounds {

using Words = std::vector<std::string_view>;

Words split(std::string_view text, char by = ' '); // Drops empty pieces.
double readNumber(std::string_view word, double low, double high);

constexpr double NO_OCTAVE = -1;
/// "C4", "f#5", "Bb3" in semitones; C4 is 60. A note without its octave takes the one that is given.
double readPitch(std::string_view word, double octave = NO_OCTAVE);
double toHertz(double semitones);

} // namespace sounds
