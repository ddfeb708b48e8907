#pragma once

#include <string>
#include <string_view>

// Whoever reads a text from outside that players will see passes it through one of these. They remove control
// characters, among them those that turn the direction of the words around them. What is too long ends with three dots.

/// For a name or a caption: 48 characters. Line breaks stay.
std::string shownName(std::string_view text);
/// For a message or a description: 2000 characters in 40 lines.
std::string shownMessage(std::string_view text);
