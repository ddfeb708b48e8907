#pragma once

#include <filesystem>
#include <string>
#include <string_view>

/// The fonts that come with the game, under the names that the game knows them by.
namespace Fonts {

/// Knows "Arial", "Verdana", "_embedComicSans" and the families' own names. Any other name gives the default font.
std::string family(std::string_view name);
std::filesystem::path file(std::string_view name, bool bold);

} // namespace Fonts
