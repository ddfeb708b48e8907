#pragma once

#include <string>
#include <string_view>
#include <vector>

std::vector<std::string> split(std::string_view text, std::string_view separator); // Keeps empty pieces.
std::string trim(std::string_view text);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view with);

/// `%hh` is the character of that code, `%uhhhh` a 16-bit unit whose pairs join; "+" and a lone "%" stay.
std::string percentDecode(std::string_view text);
std::string percentEncodeForm(std::string_view text); // For application/x-www-form-urlencoded.
std::string escapeScript(std::string_view text);      // As ECMA-262's escape.
std::string decodeUri(std::string_view text); // As ECMA-262's decodeURI; throws std::invalid_argument when malformed.

std::u32string toCodePoints(std::string_view utf8); // What is no UTF-8 becomes U+FFFD.
std::string toUtf8(std::u32string_view codePoints);

std::string md5(std::string_view bytes); // 32 hexadecimal digits in lower case.
