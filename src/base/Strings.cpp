/*
 * Cuts, searches and replaces text bytewise, and converts it between percent codes, UTF-8 and code
 * points. The UTF-8 work rests on two helpers, one that appends a code point and one that reads
 * the next, and both turn what is invalid into U+FFFD. The decoders share the reading of
 * hexadecimal digits but differ when these are bad: percentDecode() keeps the percent sign,
 * decodeUri() throws.
 */
#include "base/Strings.hpp"

#include <glib.h>

#include <charconv>
#include <optional>
#include <stdexcept>
#include <utility>

namespace {

constexpr std::string_view BLANKS = " \t\r\n\f\v";
constexpr std::string_view LETTERS_AND_DIGITS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
constexpr char32_t REPLACEMENT_CHARACTER = 0xFFFD;

bool isIn(std::string_view set, char character) {
    return set.find(character) != std::string_view::npos;
}

// Reads exactly this many hexadecimal digits. Returns nothing when one is missing or invalid.
std::optional<char32_t> hexadecimal(std::string_view text, std::size_t start, std::size_t digits) {
    // The start is checked first, because the unsigned subtraction would wrap if it lay beyond the
    // end.
    if (start > text.size() || text.size() - start < digits) return std::nullopt;
    const char* const first = text.data() + start;
    std::uint32_t value = 0;
    const auto [stop, error] = std::from_chars(first, first + digits, value, 16);
    // from_chars() stops without an error at the first other character, as in "4G", so the stop is
    // checked too.
    if (error != std::errc() || stop != first + digits) return std::nullopt;
    return value;
}

// Writes exactly `digits` digits, the highest first and padded with zeros: 10 in two digits gives
// 0A.
void appendHexadecimal(std::string& text, std::string_view mark, std::uint32_t value, int digits) {
    text += mark;
    while (digits-- > 0) text += "0123456789ABCDEF"[value >> (4 * digits) & 15];
}

void appendUtf8(std::string& text, char32_t code) {
    // Surrogates and codes above 0x10FFFF have no valid UTF-8 form.
    if (code > 0x10FFFF || (code >= 0xD800 && code < 0xE000)) code = REPLACEMENT_CHARACTER;
    if (code < 0x80) {
        text += static_cast<char>(code);
        return;
    }
    const int more = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
    // The shift leaves more + 1 leading ones, which mark the length. For U+20AC `more` is 2, the
    // mark is 0xE0, and the bytes become E2 82 AC.
    text += static_cast<char>((0xFF00 >> (more + 1) & 0xFF) | code >> (6 * more));
    for (int left = more - 1; left >= 0; --left) text += static_cast<char>(0x80 | (code >> (6 * left) & 0x3F));
}

// Reads one character and advances `place`. After invalid UTF-8 it advances by one byte.
char32_t takeUtf8(std::string_view text, std::size_t& place) {
    const auto byte = [&](std::size_t index) { return static_cast<unsigned char>(text[index]); };
    const unsigned char first = byte(place++);
    if (first < 0x80) return first;
    const std::size_t more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    // Continuation bytes and 0xC0, 0xC1 cannot start a character, nor can anything above 0xF4. The
    // length check keeps the loop below inside the text.
    if (first < 0xC2 || first > 0xF4 || text.size() - place < more) return REPLACEMENT_CHARACTER;
    char32_t code = first & (0x3F >> more);
    for (std::size_t index = place; index < place + more; ++index) {
        // `place` has not moved past the first byte yet, so the next call tries this byte as a new
        // start.
        if ((byte(index) & 0xC0) != 0x80) return REPLACEMENT_CHARACTER;
        code = code << 6 | (byte(index) & 0x3F);
    }
    constexpr char32_t SMALLEST[] {0, 0x80, 0x800, 0x10000}; // Overlong encodings are invalid.
    if (code < SMALLEST[more] || code > 0x10FFFF || (code >= 0xD800 && code < 0xE000)) return REPLACEMENT_CHARACTER;
    place += more;
    return code;
}

} // namespace

// An empty text gives one empty piece. An empty separator cuts nothing; find() would match it
// again and again at the same place.
std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    std::size_t start = 0;
    for (std::size_t end = 0; !separator.empty() && (end = text.find(separator, start)) != std::string_view::npos;) {
        pieces.emplace_back(text.substr(start, end - start));
        start = end + separator.size();
    }
    pieces.emplace_back(text.substr(start));
    return pieces;
}

std::string trim(std::string_view text) {
    const std::size_t first = text.find_first_not_of(BLANKS);
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(BLANKS) - first + 1));
}

std::string lowerCase(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower) {
        // The bytes of characters beyond ASCII lie outside this range, so UTF-8 stays intact.
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    }
    return lower;
}

// Goes from left to right and does not search what it has inserted, so replacing "a" by "aa" comes
// to an end.
std::string replaceAll(std::string_view text, std::string_view what, std::string_view with) {
    if (what.empty()) return std::string(text);
    std::string result;
    std::size_t start = 0;
    for (std::size_t found = 0; (found = text.find(what, start)) != std::string_view::npos;
         start = found + what.size()) {
        result.append(text, start, found - start).append(with);
    }
    return result.append(text, start);
}

// A two-digit code stands for a character and not for a byte of UTF-8: %E9 is appended as the
// bytes C3 A9.
std::string percentDecode(std::string_view text) {
    std::string result;
    // The high surrogate that waits for its low one, or 0.
    char32_t highSurrogate = 0;
    for (std::size_t place = 0; place < text.size();) {
        std::optional<char32_t> code;
        std::size_t length = 1;
        if (text[place] == '%') {
            const bool isUnit = text.substr(place + 1, 1) == "u";
            code = isUnit ? hexadecimal(text, place + 2, 4) : hexadecimal(text, place + 1, 2);
            if (code) length = isUnit ? 6 : 3;
        }
        if (highSurrogate && code && *code >= 0xDC00 && *code < 0xE000) {
            // Each half carries ten bits. %uD83D%uDE00 gives 0x10000 + 0xF400 + 0x200, which is
            // 0x1F600.
            appendUtf8(result, 0x10000 + ((highSurrogate - 0xD800) << 10) + (*code - 0xDC00));
            highSurrogate = 0;
        } else {
            // The waiting half found no partner, so appendUtf8() turns it into U+FFFD.
            if (highSurrogate) appendUtf8(result, std::exchange(highSurrogate, 0));
            if (!code)
                result += text[place];
            else if (*code >= 0xD800 && *code < 0xDC00)
                highSurrogate = *code;
            else
                appendUtf8(result, *code);
        }
        place += length;
    }
    if (highSurrogate) appendUtf8(result, highSurrogate);
    return result;
}

// Works on bytes, so U+00E9 in UTF-8 becomes %C3%A9.
std::string percentEncodeForm(std::string_view text) {
    std::string result;
    for (const char character : text) {
        if (isIn(LETTERS_AND_DIGITS, character) || isIn("*-._", character))
            result += character;
        else if (character == ' ')
            result += '+';
        else
            appendHexadecimal(result, "%", static_cast<unsigned char>(character), 2);
    }
    return result;
}

std::string escapeScript(std::string_view text) {
    std::string result;
    for (const char32_t code : toCodePoints(text)) {
        // The test for ASCII must come first, since the cast cuts larger codes down: 0x141 would
        // pass for the letter A.
        if (code < 0x80
            && (isIn(LETTERS_AND_DIGITS, static_cast<char>(code)) || isIn("@*_+-./", static_cast<char>(code)))) {
            result += static_cast<char>(code);
        } else if (code < 0x100) {
            appendHexadecimal(result, "%", code, 2);
        } else if (code < 0x10000) {
            appendHexadecimal(result, "%u", code, 4);
        } else {
            // Splits the code into a surrogate pair: 0x1F600 gives %uD83D%uDE00.
            appendHexadecimal(result, "%u", 0xD800 + ((code - 0x10000) >> 10), 4);
            appendHexadecimal(result, "%u", 0xDC00 + ((code - 0x10000) & 0x3FF), 4);
        }
    }
    return result;
}

std::string decodeUri(std::string_view text) {
    std::string result;
    std::string character; // Collects the bytes of a character beyond ASCII.
    const auto finish = [&] {
        for (std::size_t place = 0; place < character.size();) {
            const std::size_t start = place;
            // A U+FFFD that was really encoded takes three bytes, while a fault advances by one.
            // The step tells them apart.
            if (takeUtf8(character, place) == REPLACEMENT_CHARACTER && place - start == 1)
                throw std::invalid_argument("The address is not UTF-8.");
        }
        result += std::exchange(character, {});
    };
    for (std::size_t place = 0; place < text.size(); ++place) {
        if (text[place] != '%') {
            // A plain character ends the collected bytes, so a sequence that is still incomplete
            // here throws.
            finish();
            result += text[place];
            continue;
        }
        const auto code = hexadecimal(text, place + 1, 2);
        if (!code) throw std::invalid_argument("A percent sign in the address stands alone.");
        const auto byte = static_cast<char>(*code);
        if (*code >= 0x80) {
            character += byte;
        } else {
            finish();
            if (isIn(";/?:@&=+$,#", byte))
                result += text.substr(place, 3); // Decoded it would change the address.
            else
                result += byte;
        }
        // The loop itself adds the third step.
        place += 2;
    }
    finish();
    return result;
}

std::u32string toCodePoints(std::string_view utf8) {
    std::u32string result;
    result.reserve(utf8.size());
    for (std::size_t place = 0; place < utf8.size();) result += takeUtf8(utf8, place);
    return result;
}

std::string toUtf8(std::u32string_view codePoints) {
    std::string result;
    for (const char32_t code : codePoints) appendUtf8(result, code);
    return result;
}

std::string md5(std::string_view bytes) {
    // The length is passed along, so zero bytes are hashed too. GLib allocates the digits, and
    // g_free() must release them.
    char* const digits = g_compute_checksum_for_string(G_CHECKSUM_MD5, bytes.data(), static_cast<gssize>(bytes.size()));
    std::string result = digits;
    g_free(digits);
    return result;
}
