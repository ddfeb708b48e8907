/*
 * Reads CSS into lookup tables for key colours, classes and animations. read() strips the
 * comments, cuts the text into rules by their braces and hands them to addRule(), which sorts them
 * by selector and skips those it has no use for. Key colours map names to colours, and a class
 * that sets such a name gets a palette entry from the old colour to the new one. Faults found in a
 * rule come out of read() as ArtError with file and line.
 */
#include "assets/svg/ArtStyles.hpp"

#include "assets/svg/ArtError.hpp"
#include "assets/svg/ArtText.hpp"

#include <algorithm>
#include <charconv>

static std::string withoutComments(std::string_view css) {
    std::string clean;
    while (true) {
        const std::size_t start = std::min(css.find("/*"), css.size());
        const std::size_t end = std::min(css.find("*/", start), css.size());
        clean += css.substr(0, start);
        // A comment leaves its line breaks behind, so the line numbers in messages stay right.
        clean.append(static_cast<std::size_t>(std::ranges::count(css.substr(start, end - start), '\n')), '\n');
        // Reached when no comment is left, and also when one is never closed; the rest is then
        // dropped.
        if (end == css.size()) return clean;
        css.remove_prefix(end + 2);
    }
}

void ArtStyles::read(std::string_view css, const std::string& file, int line) {
    const std::string clean = withoutComments(css);
    std::string_view rest = clean;
    for (std::size_t open; (open = rest.find('{')) != std::string_view::npos;) {
        std::size_t close = open + 1;
        // Depth is counted because the body of "@keyframes" has blocks of its own, whose braces
        // must not end the rule.
        for (int depth = 1; close < rest.size(); ++close) {
            if (rest[close] == '{') ++depth;
            if (rest[close] == '}' && --depth == 0) break;
        }
        const std::string_view selector = rest.substr(0, open);
        const std::string_view body = rest.substr(open + 1, close - open - 1);
        // The selector includes the blank lines before it, so a message names the line of the
        // opening brace. The lines of the body are added only after the rule was read.
        line += static_cast<int>(std::ranges::count(selector, '\n'));
        try {
            addRule(trimmed(selector), body);
        } catch (const std::invalid_argument& fault) {
            throw ArtError(file, line, fault.what());
        }
        line += static_cast<int>(std::ranges::count(body, '\n'));
        // Without a closing brace, close is already the size of the text, and one more would be
        // too much to remove.
        rest.remove_prefix(std::min(close + 1, rest.size()));
    }
}

void ArtStyles::addRule(std::string_view selector, std::string_view body) {
    if (selector == ":root") {
        for (const auto& [name, value] : propertiesIn(body))
            _keyColors.insert_or_assign(std::string(name), readColor(value));
        if (_keyColors.size() > MAX_KEY_COLORS) throw std::invalid_argument("There are too many key colours");
    } else if (selector.starts_with("@keyframes")) {
        _motions.insert_or_assign(std::string(trimmed(selector.substr(10))), Keyframes(body));
    } else if (selector.starts_with('.')) {
        // A class that appears again is extended, not replaced. Its later properties stand behind
        // the earlier ones and win when they are applied in order.
        ArtClass& made = _classes[std::string(selector.substr(1))];
        for (const auto& [name, value] : propertiesIn(body)) {
            // If ":root" sets "--main" to #102030 and a class sets it to #405060, the palette maps
            // 0x102030 to 0x405060. Names that are no key colour are passed over without parsing
            // their values.
            if (!name.starts_with("--"))
                made.properties.emplace_back(name, value);
            else if (const auto key = _keyColors.find(name); key != _keyColors.end())
                made.palette.insert_or_assign(key->second, readColor(value));
        }
    }
}

// The pointer stays valid while more rules are read, as a std::map does not move its entries.
const ArtClass* ArtStyles::findClass(std::string_view name) const {
    const auto found = _classes.find(name);
    return found == _classes.end() ? nullptr : &found->second;
}

const Keyframes* ArtStyles::findMotion(std::string_view name) const {
    const auto found = _motions.find(name);
    return found == _motions.end() ? nullptr : &found->second;
}

std::uint32_t readColor(std::string_view text) {
    std::uint32_t rgb = 0;
    const char* const end = text.data() + text.size();
    // Comparing with the end rejects "#12345g", where parsing stops before the last character.
    const bool isColor =
        text.size() == 7 && text.front() == '#' && std::from_chars(text.data() + 1, end, rgb, 16).ptr == end;
    if (!isColor) throw std::invalid_argument('"' + std::string(text) + "\" is no colour");
    return rgb;
}
