#pragma once

#include <map>
#include <string>
#include <string_view>

namespace ServerStringResponseParser {

/// Reads "name=value&name=value". Only values are percent-decoded, and a "+" is kept. When a name occurs twice, the
/// last value counts.
std::map<std::string, std::string> getNameValuePairs(std::string_view text);

} // namespace ServerStringResponseParser
