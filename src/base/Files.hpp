#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// Reads and writes the files in the player's folder, and finds those that came with the program.
namespace Files {

/// Returns nothing when the file cannot be read.
std::optional<std::string> read(const std::filesystem::path& path);
/// Replaces the file atomically, even if the machine stops meanwhile, and creates missing folders. Only the user may
/// read the file. Returns false on failure.
bool write(const std::filesystem::path& path, std::string_view bytes);
/// Returns false on failure. A file that does not exist is no failure.
bool remove(const std::filesystem::path& path);

/// Whether a name from outside may become a file name: not empty, not "." or "..", no separator, no control character.
bool isSafeName(std::string_view name);

/// The path of a file that came with the program, such as "art/monsters.svg" or "sounds/pop.wav".
std::filesystem::path resource(std::string_view name);

} // namespace Files
