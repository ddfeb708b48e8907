/*
 * Shortens text for display by walking once through its code points. Control characters are
 * dropped before anything is counted, so they use up none of the limits, which are counted in
 * characters and not in bytes.
 */
#include "base/ShownText.hpp"

#include "base/Strings.hpp"

#include <algorithm>
#include <utility>

namespace {

struct TextLimits {
    std::size_t length;
    int lines;
};

/// From the first to the last of each range. Tabs and line feeds are not among them.
constexpr std::pair<char32_t, char32_t> CONTROL_CHARACTERS[] {
    {0, 0x08}, {0x0B, 0x1F}, {0x7F, 0x9F}, {0x61C, 0x61C}, {0x200E, 0x200F}, {0x2028, 0x202E}, {0x2066, 0x2069},
};

bool isControl(char32_t character) {
    return std::ranges::any_of(CONTROL_CHARACTERS, [character](const auto& range) {
        return character >= range.first && character <= range.second;
    });
}

std::string limited(std::string_view text, TextLimits limits) {
    std::u32string shown;
    int lines = 1;
    for (const char32_t character : toCodePoints(text)) {
        if (isControl(character)) continue;
        if (character == '\n') ++lines;
        // Checked before appending, so the dots appear only if something is really left out: 48
        // characters fit a name, and the 49th brings the dots.
        if (shown.size() == limits.length || lines > limits.lines) return toUtf8(shown) + "...";
        shown += character;
    }
    return toUtf8(shown);
}

} // namespace

std::string shownName(std::string_view text) {
    return limited(text, {.length = 48, .lines = 4});
}

std::string shownMessage(std::string_view text) {
    return limited(text, {.length = 2000, .lines = 40});
}
