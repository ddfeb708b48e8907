#pragma once

#include <string_view>
#include <utility>
#include <vector>

/// Takes a number off the front of a text. False when none begins there; the text then stays as it is.
bool takeNumber(std::string_view& text, double& number);

double numberIn(std::string_view text, double otherwise = 0); // The first one, wherever it stands.
std::vector<double> numbersIn(std::string_view text);         // All of them; whatever else there is separates them.

std::string_view trimmed(std::string_view text);
std::vector<std::string_view> wordsIn(std::string_view text, char separator = ' '); // Trimmed, without empty ones.

using Property = std::pair<std::string_view, std::string_view>;
std::vector<Property> propertiesIn(std::string_view text); // "fill:none;opacity:.5"
