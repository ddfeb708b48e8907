/*
 * Reads a stored value as the type the caller wants, with the caller's fallback for a value of
 * another kind.
 */
#include "platform/storage/LocalRecord.hpp"

#include "base/Numbers.hpp"

#include <cmath>

bool RecordValue::flagOr(bool fallback) const {
    const bool* flag = as<bool>();
    return flag ? *flag : fallback;
}

int RecordValue::integerOr(int fallback) const {
    return toInt(realOr(fallback));
}

double RecordValue::realOr(double fallback) const {
    // A double holds each 32-bit integer exactly, so integerOr can come through here.
    if (const auto* whole = as<std::int32_t>()) return *whole;
    const double* real = as<double>();
    return real && std::isfinite(*real) ? *real : fallback;
}

std::string RecordValue::textOr(std::string_view fallback) const {
    const std::string* text = as<std::string>();
    return text ? *text : std::string(fallback);
}
