#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// The one home of everything that turns numbers into other numbers and texts. Answers from outside are untrusted: a
/// plain cast of them would be undefined behaviour.

std::int32_t toInt(double value); // Toward zero, wrapping at 32 bits; 0 for what is not finite.
constexpr int halved(int value) {
    return value >> 1;
} // Rounds down: -69 gives -35.

std::int32_t parseInt(std::string_view text); // A fraction is cut off; what is no number gives 0.
double parseReal(std::string_view text);      // Nothing but blanks gives 0; what is no number gives NaN.
std::string toText(double value);             // The shortest form that reads back the same, never with an exponent.
std::string toText(std::int32_t value);

/// Sizes that should be whole but miss it by a hair (480 * (481 / 480.) is 481.00000000000006) count as whole.
int pixelsUp(double size);
int pixelsCut(double size);
int pixelsRound(double size);
