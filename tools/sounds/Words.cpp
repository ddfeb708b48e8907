/*
 * Cuts a recipe's text into words and reads numbers and notes from them. A note becomes semitones
 * first, so that chords can be added up, and hertz last.
 */
#include "sounds/Words.hpp"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string>

namespace sounds {

// The pieces are views into the text, which must outlive them.
Words split(std::string_view text, char by) {
    Words words;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find(by), text.size());
        if (end > 0) words.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return words;
}

double readNumber(std::string_view word, double low, double high) {
    // from_chars takes a minus but no plus.
    const std::string_view digits = word.substr(word.starts_with('+') ? 1 : 0);
    const char* const last = digits.data() + digits.size();
    double value = 0;
    const auto [end, fault] = std::from_chars(digits.data(), last, value);
    if (fault != std::errc {} || end != last) throw std::runtime_error("not a number: " + std::string(word));
    // Asked this way round, "nan", which from_chars can read, is refused too.
    if (value >= low && value <= high) return value;
    throw std::runtime_error("too large or too small: " + std::string(word));
}

double readPitch(std::string_view word, double octave) {
    constexpr int SEMITONES[] {9, 11, 0, 2, 4, 5, 7}; // a b c d e f g
    const int letter = word.empty() ? -1 : (word[0] | 0x20) - 'a';
    if (letter < 0 || letter > 6) throw std::runtime_error("not a note: " + std::string(word));
    std::string_view rest = word.substr(1);
    const int sign = rest.starts_with('#') ? 1 : rest.starts_with('b') ? -1 : 0;
    if (sign != 0) rest.remove_prefix(1);
    if (!rest.empty()) octave = readNumber(rest, 0, 9);
    if (octave == NO_OCTAVE) throw std::runtime_error("has no octave: " + std::string(word));
    // "c4" gives 0 + 12 * 5 = 60, and "Bb3" gives 11 - 1 + 12 * 4 = 58.
    return SEMITONES[letter] + sign + 12 * (1 + octave);
}

// 69 is the a of octave 4 at 440 hertz; 12 more double it.
double toHertz(double semitones) {
    return 440 * std::exp2((semitones - 69) / 12);
}

} // namespace sounds
