#include "base/Numbers.hpp"

#include "base/Strings.hpp"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace {

// This is far more than rounding errors add up to, and far less than anybody can see.
constexpr double EPSILON = 1e-6;

int toPixels(double size) {
    if (std::isnan(size)) return 0;
    constexpr double MAX_PIXELS = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(size, -MAX_PIXELS, MAX_PIXELS));
}

} // namespace

std::int32_t toInt(double value) {
    if (std::abs(value) < 2147483648.) return static_cast<std::int32_t>(value); // The usual case, and much faster.
    if (!std::isfinite(value)) return 0;
    const double rest = std::fmod(std::trunc(value), 4294967296.);
    return static_cast<std::int32_t>(static_cast<std::uint32_t>(static_cast<std::int64_t>(rest)));
}

std::int32_t parseInt(std::string_view text) {
    return toInt(parseReal(text));
}

double parseReal(std::string_view written) {
    constexpr double NOT_A_NUMBER = std::numeric_limits<double>::quiet_NaN();
    const std::string trimmed = trim(written);
    std::string_view text = trimmed;
    if (text.empty()) return 0;

    const bool negative = text.front() == '-';
    if (negative || text.front() == '+') text.remove_prefix(1);
    if (text == "Infinity") return negative ? -HUGE_VAL : HUGE_VAL;
    // The library would also read "inf", "nan" and a second sign.
    if (text.empty() || !(text.front() == '.' || (text.front() >= '0' && text.front() <= '9'))) return NOT_A_NUMBER;

    double value = 0;
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, value);
    if (error != std::errc() || stop != end) return NOT_A_NUMBER;
    return negative ? -value : value;
}

std::string toText(double value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    if (value == 0) return "0"; // Also for the negative zero.
    char digits[400];           // The smallest reals have 324 zeros before their first digit.
    return {digits, std::to_chars(digits, std::end(digits), value, std::chars_format::fixed).ptr};
}

std::string toText(std::int32_t value) {
    return std::to_string(value);
}

int pixelsUp(double size) {
    return toPixels(std::ceil(size - EPSILON));
}

int pixelsCut(double size) {
    return toPixels(std::floor(size + EPSILON));
}

int pixelsRound(double size) {
    return toPixels(std::floor(size + 0.5 + EPSILON));
}
