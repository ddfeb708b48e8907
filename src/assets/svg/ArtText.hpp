#pragma once

#include <string_view>
#include <utility>
#include <vector>

/// Reads a number from the front of the text and removes it. Returns false, and keeps the text, when it does not begin
/// with one.
bool takeNumber(std::string_view& text, double& number);

/// Returns the first number anywhere in the text.
double numberIn(std::string_view text, double otherwise = 0);
/// Returns all numbers in the text. Any other characters separate them.
std::vector<double> numbersIn(std::string_view text);

std::string_view trimmed(std::string_view text);
/// Splits the text, trims the words and drops the empty ones.
std::vector<std::string_view> wordsIn(std::string_view text, char separator = ' ');

using Property = std::pair<std::string_view, std::string_view>;
/// Parses CSS declarations such as "fill:none;opacity:.5".
std::vector<Property> propertiesIn(std::string_view text);
