#include "platform/text/StyledText.hpp"

#include "base/Numbers.hpp"
#include "base/Strings.hpp"

#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>

namespace {

/// Decodes an entity such as "&amp;" at the start of the text. Returns its length in bytes, or 0 when there is none.
std::size_t readEntity(std::string_view text, std::string& to) {
    const auto end = text.substr(0, 12).find(';');
    if (end == std::string_view::npos || end < 2) return 0;
    const std::string_view name = text.substr(1, end - 1);
    struct Named {
        std::string_view name;
        char letter;
    };
    for (const Named& named :
         {Named {"amp", '&'}, Named {"lt", '<'}, Named {"gt", '>'}, Named {"quot", '"'}, Named {"apos", '\''}}) {
        if (name != named.name) continue;
        to += named.letter;
        return end + 1;
    }
    if (name == "nbsp") {
        to += "\u00a0";
        return end + 1;
    }
    if (name[0] != '#') return 0;
    const bool hexadecimal = name.size() > 1 && (name[1] == 'x' || name[1] == 'X');
    const std::string digits(name.substr(hexadecimal ? 2 : 1));
    if (digits.empty()) return 0;
    char* rest = nullptr;
    const unsigned long code = std::strtoul(digits.c_str(), &rest, hexadecimal ? 16 : 10);
    if (*rest || digits[0] == '-' || digits[0] == '+' || code == 0 || code > 0x10FFFF) return 0;
    to += toUtf8(std::u32string(1, static_cast<char32_t>(code)));
    return end + 1;
}

/// A tag as it stands between "<" and ">".
struct Tag {
    std::string name; // In lower case, without the slash.
    bool closes = false;
    std::vector<std::pair<std::string, std::string>> attributes;

    explicit Tag(std::string_view inside) {
        closes = inside.starts_with('/');
        if (closes) inside.remove_prefix(1);
        const auto end = std::min(inside.find_first_of(" \t\n/"), inside.size());
        name = lowerCase(inside.substr(0, end));
        for (std::string_view rest = inside.substr(end);;) {
            const auto equals = rest.find('=');
            if (equals == std::string_view::npos) return;
            const auto open = rest.find_first_not_of(" \t\n", equals + 1);
            if (open == std::string_view::npos) return;
            const char quote = rest[open];
            const bool quoted = quote == '"' || quote == '\'';
            const auto from = open + (quoted ? 1 : 0);
            const auto to = std::min(quoted ? rest.find(quote, from) : rest.find_first_of(" \t\n", from), rest.size());
            attributes.emplace_back(lowerCase(trim(rest.substr(0, equals))), rest.substr(from, to - from));
            rest.remove_prefix(std::min(to + 1, rest.size()));
        }
    }

    std::string attribute(std::string_view wanted) const {
        for (const auto& [key, value] : attributes) {
            if (key == wanted) return value;
        }
        return {};
    }
};

void applyFont(const Tag& tag, TextFormat& format) {
    if (const std::string face = tag.attribute("face"); !face.empty()) format.font = face;
    if (const std::string size = tag.attribute("size"); !size.empty()) {
        // "+2" and "-2" change the size in force.
        const double value = parseReal(size);
        const double wanted = size[0] == '+' || size[0] == '-' ? format.size + value : value;
        if (std::isfinite(wanted) && wanted >= 1) format.size = std::min(wanted, 500.);
    }
    if (const std::string color = tag.attribute("color"); color.size() == 7 && color[0] == '#') {
        char* rest = nullptr;
        const unsigned long rgb = std::strtoul(color.c_str() + 1, &rest, 16);
        if (!*rest) format.rgb = static_cast<std::uint32_t>(rgb);
    }
}

} // namespace

StyledText StyledText::plain(std::string_view text, const TextFormat& format) {
    return {toUtf8(toCodePoints(text)), {{0, format, {}}}}; // Invalid UTF-8 becomes U+FFFD.
}

StyledText StyledText::markup(std::string_view written, const TextFormat& format) {
    const std::string readable = toUtf8(toCodePoints(written));
    const std::string_view markup = readable;
    struct Open {
        std::string name;
        TextFormat format;
        std::string link;
    };
    constexpr std::array KNOWN {"b", "i", "u", "p", "font", "a"};
    StyledText result {{}, {{0, format, {}}}};
    std::vector<Open> open {{{}, format, {}}};
    const auto restyle = [&] {
        const Run next {result.text.size(), open.back().format, open.back().link};
        if (result.runs.back().start == next.start)
            result.runs.back() = next;
        else
            result.runs.push_back(next);
    };
    for (std::size_t at = 0; at < markup.size();) {
        if (markup[at] == '&') {
            const std::size_t taken = readEntity(markup.substr(at), result.text);
            if (!taken) result.text += '&';
            at += std::max<std::size_t>(taken, 1);
            continue;
        }
        const bool begins = at + 1 < markup.size()
            && (std::isalpha(static_cast<unsigned char>(markup[at + 1])) || markup[at + 1] == '/');
        const auto end = markup[at] == '<' && begins ? markup.find('>', at) : std::string_view::npos;
        if (end == std::string_view::npos) {
            result.text += markup[at++];
            continue;
        }
        const Tag tag(markup.substr(at + 1, end - at - 1));
        at = end + 1;
        if (tag.name == "br") {
            result.text += '\n';
        } else if (tag.closes) {
            const auto opened =
                std::find_if(open.rbegin(), open.rend() - 1, [&](const Open& one) { return one.name == tag.name; });
            if (opened == open.rend() - 1) continue;
            open.erase(opened.base() - 1, open.end()); // Tags that it leaves open end with it.
            restyle();
            if (tag.name == "p") result.text += '\n';
        } else if (std::ranges::find(KNOWN, tag.name) != KNOWN.end() && open.size() < 200) {
            Open next = open.back();
            next.name = tag.name;
            if (tag.name == "b") next.format.bold = true;
            if (tag.name == "i") next.format.italic = true;
            if (tag.name == "u") next.format.underline = true;
            if (tag.name == "font") applyFont(tag, next.format);
            if (tag.name == "a") next.link = tag.attribute("href");
            if (tag.name == "p") {
                const std::string align = lowerCase(tag.attribute("align"));
                if (align == "left") next.format.align = Align::Left;
                if (align == "center") next.format.align = Align::Center;
                if (align == "right") next.format.align = Align::Right;
            }
            open.push_back(std::move(next));
            restyle();
        }
    }
    // The last paragraph's end opens no further line.
    if (result.text.ends_with('\n') && lowerCase(markup).ends_with("</p>")) result.text.pop_back();
    return result;
}

void StyledText::setFormat(const TextFormat& format, std::size_t from, std::size_t to) {
    if (from >= to) return;
    const auto cut = [&](std::size_t byte) { // A run begins at this byte afterwards.
        const auto next = std::ranges::find_if(runs, [&](const Run& run) { return run.start >= byte; });
        if (next != runs.end() && next->start == byte) return;
        Run run = *(next - 1);
        run.start = byte;
        runs.insert(next, std::move(run));
    };
    cut(from);
    if (to < text.size()) cut(to);
    for (Run& run : runs) {
        if (run.start >= from && run.start < to) run.format = format;
    }
}

const StyledText::Run& StyledText::runAt(std::size_t byte) const {
    const auto next = std::ranges::find_if(runs, [&](const Run& run) { return run.start > byte; });
    return *(next - 1);
}
