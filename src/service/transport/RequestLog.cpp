#include "service/transport/RequestLog.hpp"

#include "base/Strings.hpp"

#include <algorithm>
#include <cstddef>
#include <cstdio>
#include <optional>
#include <span>
#include <vector>

namespace {

constexpr std::string_view MASK = "********";
constexpr std::string_view SECRET_FIELDS[] {"password", "sessionToken", "csid"};
constexpr std::string_view SECRET_ELEMENTS[] {"SessionId", "SessionToken", "CSID"};
// A shorter text occurs in answers by chance, and masking it there would give it away.
constexpr std::size_t SHORTEST_QUOTED_SECRET = 4;

bool isSecretField(std::string_view name) {
    return std::ranges::find(SECRET_FIELDS, name) != std::end(SECRET_FIELDS);
}

std::string maskElement(std::string_view text, std::string_view name) {
    const std::string startTag = "<" + std::string(name);
    const std::string endTag = "</" + std::string(name);
    std::string masked;
    while (true) {
        const std::size_t tagEnd = text.find('>', text.find(startTag));
        if (tagEnd == std::string_view::npos) return masked.append(text);

        const bool hasContent = text[tagEnd - 1] != '/';
        masked += text.substr(0, tagEnd + 1);
        text.remove_prefix(tagEnd + 1);
        if (hasContent) {
            masked += MASK;
            text.remove_prefix(std::min(text.find(endTag), text.size()));
        }
    }
}

/// The ways in which an answer may write a character: as it is, or encoded for an address or a page.
using Spellings = std::vector<std::string>;

/// The character and the spellings are in lower case.
Spellings spellingsOf(char character) {
    constexpr std::pair<char, const char*> SPECIAL[] {
        {' ', "+"}, {'&', "&amp;"}, {'<', "&lt;"}, {'>', "&gt;"}, {'"', "&quot;"}, {'\'', "&#039;"},
    };
    const int code = static_cast<unsigned char>(character);
    char percentCode[4];
    std::snprintf(percentCode, sizeof percentCode, "%%%02x", code);
    Spellings spellings {std::string(1, character), percentCode, "&#" + std::to_string(code) + ";"};
    for (const auto& [special, spelling] : SPECIAL)
        if (special == character) spellings.emplace_back(spelling);
    return spellings;
}

/// Returns how much of the text's beginning spells these characters, or nothing when it does not.
std::optional<std::size_t> spelledLength(std::string_view text, std::span<const Spellings> characters) {
    if (characters.empty()) return 0;
    for (const std::string& spelling : characters.front()) {
        if (!text.starts_with(spelling)) continue;
        const auto rest = spelledLength(text.substr(spelling.size()), characters.subspan(1));
        if (rest) return spelling.size() + *rest;
    }
    return std::nullopt;
}

/// Masks the secret wherever the text quotes it, in letters of any case.
std::string maskQuoted(const std::string& text, std::string_view secret) {
    if (secret.size() < SHORTEST_QUOTED_SECRET) return text;
    std::vector<Spellings> characters;
    for (const char character : lowerCase(secret)) characters.push_back(spellingsOf(character));

    // Answers are long, and most of their characters cannot begin the secret in any spelling.
    const std::string beginnings = characters.front().front() + "%&+";
    const std::string lowerText = lowerCase(text);
    std::string masked;
    std::size_t copied = 0;
    for (std::size_t place = 0; (place = lowerText.find_first_of(beginnings, place)) != std::string::npos;) {
        const auto length = spelledLength(std::string_view(lowerText).substr(place), characters);
        if (!length) {
            ++place;
            continue;
        }
        masked.append(text, copied, place - copied).append(MASK);
        copied = place += *length;
    }
    return masked.append(text, copied);
}

} // namespace

std::string RequestLog::describeForm(const FormVariables& form) {
    std::string text;
    for (const auto& [name, value] : form) {
        if (!text.empty()) text += ", ";
        text += name + ": ";
        text += isSecretField(name) ? MASK : value;
    }
    return text;
}

std::string RequestLog::maskAnswer(std::string_view answer, const ServerComRequest& request) {
    std::string text(answer);
    for (const std::string_view name : SECRET_ELEMENTS) text = maskElement(text, name);
    for (const auto& [name, value] : request.variables())
        if (isSecretField(name)) text = maskQuoted(text, value);
    // The only header is the cookie, which holds the session id behind its "=".
    for (const auto& [name, value] : request.requestHeaders())
        text = maskQuoted(text, value.substr(value.find('=') + 1));
    return text;
}
