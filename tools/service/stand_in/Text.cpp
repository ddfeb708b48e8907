/*
 * Strict reading of numbers, and cutting a text into a list and joining it again.
 */
#include "stand_in/Text.hpp"

#include "base/Strings.hpp"

#include <charconv>

namespace standin {

std::optional<std::int64_t> readNumber(std::string_view text) {
    std::int64_t number = 0;
    const char* const end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, number);
    // A number with something after it, such as "12a", parses but stops before the end.
    if (error != std::errc() || rest != end) return std::nullopt;
    return number;
}

std::vector<std::string> splitList(std::string_view text, std::string_view separator) {
    if (text.empty()) return {};
    return split(text, separator);
}

std::string joinList(const std::vector<std::string>& pieces, std::string_view separator) {
    std::string text;
    for (const std::string& piece : pieces) {
        // Compares addresses, since a later piece may have the same text as the first.
        if (&piece != &pieces.front()) text += separator;
        text += piece;
    }
    return text;
}

} // namespace standin
