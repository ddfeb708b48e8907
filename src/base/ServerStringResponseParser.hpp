#pragma once

#include <map>
#include <string>
#include <string_view>

namespace ServerStringResponseParser {

/// Reads "name=value&name=value". Only values are decoded, and a "+" stays one; of equal names the last one counts.
std::map<std::string, std::string> getNameValuePairs(std::string_view text);

} // namespace ServerStringResponseParser
