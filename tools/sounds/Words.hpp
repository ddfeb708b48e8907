#pragma once

#include <string_view>
#include <vector>

/// The functions that parse a recipe's words throw std::runtime_error, with a message for the recipe's author.
namespace sounds {

using Words = std::vector<std::string_view>;

/// Empty pieces are dropped.
Words split(std::string_view text, char by = ' ');
double readNumber(std::string_view word, double low, double high);

constexpr double NO_OCTAVE = -1;
/// Converts a note such as "C4", "f#5" or "Bb3" to semitones, where C4 is 60. A note without an octave gets the given
/// one.
double readPitch(std::string_view word, double octave = NO_OCTAVE);
double toHertz(double semitones);

} // namespace sounds
