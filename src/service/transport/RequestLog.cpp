#include "service/transport/RequestLog.hpp"

#include "base/Strings.hpp"

#include <algorithm>
#include <cstddef>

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

std::string maskQuoted(const std::string& text, std::string_view secret) {
    return secret.size() < SHORTEST_QUOTED_SECRET ? text : replaceAll(text, secret, MASK);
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
