#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// Files of this game in the player's own folder, and those that came with the program.
namespace Files {

std::optional<std::string> read(const std::filesystem::path& path); // None when it cannot be read.
/// Replaces the file whole or not at all, whenever the machine stops; makes missing folders. Only the user may read it.
bool write(const std::filesystem::path& path, std::string_view bytes);
bool remove(const std::filesystem::path& path); // Harmless when it is not there.

/// Whether a name from outside may become a file name: not empty, not "." or "..", no separator, no control character.
bool isSafeName(std::string_view name);

/// What the build put beside the program: "art/monsters.svg", "sounds/pop.wav", "fonts/...".
std::filesystem::path resource(std::string_view name);

} // namespace Files
