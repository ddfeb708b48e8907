#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// All conversions of numbers are here. Use them for numbers from outside, where a cast could be undefined behaviour.

/// Rounds toward zero and wraps at 32 bits. Returns 0 for NaN and infinity.
std::int32_t toInt(double value);
/// Divides by two and rounds down: -69 gives -35.
constexpr int halved(int value) {
    return value >> 1;
}
/// Wraps an index around both ends of a list with so many entries: -1 gives the last one.
constexpr int wrapped(int index, int count) {
    return (index % count + count) % count;
}

/// Cuts off a fraction. Returns 0 when the text is not a number.
std::int32_t parseInt(std::string_view text);
/// Returns 0 for an empty or blank text, and NaN for any other text that is not a number.
double parseReal(std::string_view text);
/// Returns the shortest text that reads back as the same number. It never has an exponent.
std::string toText(double value);
std::string toText(std::int32_t value);

// These round a size to whole pixels. A size that misses a whole number only by a rounding error counts as that number:
// 480 * (481 / 480.) is 481.00000000000006.
int pixelsUp(double size);
int pixelsCut(double size);
int pixelsRound(double size);
