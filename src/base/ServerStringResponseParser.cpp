/*
 * Cuts the text at "&" and each piece at its first "=", so a=b=c gives b=c. Pieces without "=" are
 * skipped.
 */
#include "base/ServerStringResponseParser.hpp"

#include "base/Strings.hpp"

std::map<std::string, std::string> ServerStringResponseParser::getNameValuePairs(std::string_view text) {
    std::map<std::string, std::string> values;
    for (const std::string& part : split(text, "&")) {
        const std::size_t sign = part.find('=');
        if (sign != std::string::npos) values[part.substr(0, sign)] = percentDecode(part.substr(sign + 1));
    }
    return values;
}
