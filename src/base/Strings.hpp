#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Empty pieces are kept.
std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string trim(std::string_view text);
/// Changes only the letters A to Z.
std::string lowerCase(std::string_view text);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view with);

/// Decodes `%hh` as the character of that code and `%uhhhh` as a UTF-16 unit, joining surrogate pairs. A "+" and a lone
/// "%" are kept.
std::string percentDecode(std::string_view text);
/// Encodes for application/x-www-form-urlencoded.
std::string percentEncodeForm(std::string_view text);
/// Encodes like `escape` of ECMA-262.
std::string escapeScript(std::string_view text);
/// Decodes like `decodeURI` of ECMA-262. Throws std::invalid_argument when the text is malformed.
std::string decodeUri(std::string_view text);

/// Invalid UTF-8 becomes U+FFFD.
std::u32string toCodePoints(std::string_view utf8);
std::string toUtf8(std::u32string_view codePoints);

/// Returns 32 hexadecimal digits in lower case.
std::string md5(std::string_view bytes);
