#pragma once

#include <filesystem>
#include <string>

/// The text of a file of drawings, which may use those in art/ as if it lay there, with all of them that it uses: it
/// then stands for itself. Throws ArtError or XmlError.
std::string selfContained(const std::filesystem::path& file);
