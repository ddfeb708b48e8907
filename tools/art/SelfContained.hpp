#pragma once

#include <filesystem>
#include <string>

/// Returns the text of a file of drawings, with everything that it uses from art/ copied into it. Throws ArtError or
/// XmlError.
std::string selfContained(const std::filesystem::path& file);
