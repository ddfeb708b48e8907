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

void alignParagraph(const Tag& tag, TextFormat& format) {
    const std::string align = lowerCase(tag.attribute("align"));
    if (align == "left") format.align = Align::Left;
    if (align == "center") format.align = Align::Center;
    if (align == "right") format.align = Align::Right;
}

/// Returns the length of the tag at the start of the text, or 0 when there is none.
std::size_t lengthOfTag(std::string_view text) {
    if (text.size() < 2 || text[0] != '<') return 0;
    if (text[1] != '/' && !std::isalpha(static_cast<unsigned char>(text[1]))) return 0;
    return text.find('>') + 1; // Without an end, npos + 1 is 0.
}

/// Turns markup into styled text. Tags that it does not know have no effect.
class MarkupReader {
public:
    explicit MarkupReader(const TextFormat& format) : _styled {{}, {{0, format, {}}}}, _open {{{}, format, {}}} {}

    StyledText read(std::string_view markup) {
        for (std::string_view rest = markup; !rest.empty();) rest.remove_prefix(readNext(rest));
        // The last paragraph's end opens no further line.
        if (_styled.text.ends_with('\n') && lowerCase(markup).ends_with("</p>")) _styled.text.pop_back();
        return std::move(_styled);
    }

private:
    /// A tag that is still open, with what applies inside it.
    struct Open {
        std::string name;
        TextFormat format;
        std::string link;
    };

    /// Reads an entity, a tag or a single byte, and returns its length.
    std::size_t readNext(std::string_view rest) {
        const std::size_t entityLength = rest[0] == '&' ? readEntity(rest, _styled.text) : 0;
        if (entityLength > 0) return entityLength;
        if (const std::size_t length = lengthOfTag(rest)) {
            apply(Tag(rest.substr(1, length - 2)));
            return length;
        }
        _styled.text += rest[0];
        return 1;
    }

    void apply(const Tag& tag) {
        constexpr std::array KNOWN {"b", "i", "u", "p", "font", "a"};
        constexpr std::size_t MAX_OPEN = 200;
        if (tag.name == "br") {
            _styled.text += '\n';
        } else if (tag.closes) {
            close(tag.name);
        } else if (std::ranges::find(KNOWN, tag.name) != KNOWN.end() && _open.size() < MAX_OPEN) {
            open(tag);
        }
    }

    void open(const Tag& tag) {
        Open next = _open.back();
        next.name = tag.name;
        if (tag.name == "b") next.format.bold = true;
        if (tag.name == "i") next.format.italic = true;
        if (tag.name == "u") next.format.underline = true;
        if (tag.name == "font") applyFont(tag, next.format);
        if (tag.name == "a") next.link = tag.attribute("href");
        if (tag.name == "p") alignParagraph(tag, next.format);
        _open.push_back(std::move(next));
        beginRun();
    }

    void close(const std::string& name) {
        const auto outermost = _open.rend() - 1; // It stands for the text around all tags.
        const auto opened = std::find_if(_open.rbegin(), outermost, [&](const Open& one) { return one.name == name; });
        if (opened == outermost) return;
        _open.erase(opened.base() - 1, _open.end()); // Tags that it leaves open end with it.
        beginRun();
        if (name == "p") _styled.text += '\n';
    }

    /// What follows has the format and the link of the innermost open tag.
    void beginRun() {
        if (_styled.runs.back().start == _styled.text.size()) _styled.runs.pop_back();
        _styled.runs.push_back({_styled.text.size(), _open.back().format, _open.back().link});
    }

    StyledText _styled;
    std::vector<Open> _open;
};

} // namespace

StyledText StyledText::plain(std::string_view text, const TextFormat& format) {
    return {toUtf8(toCodePoints(text)), {{0, format, {}}}}; // Invalid UTF-8 becomes U+FFFD.
}

StyledText StyledText::markup(std::string_view markup, const TextFormat& format) {
    return MarkupReader(format).read(toUtf8(toCodePoints(markup)));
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
