#pragma once

#include "walkthrough/Command.hpp"

#include <filesystem>
#include <optional>
#include <vector>

/// Reads a walkthrough with the files that it includes. The steps point into `commands`. Throws std::runtime_error with
/// all faults of the text, each with file and line.
std::vector<WalkthroughStep> readScript(const std::filesystem::path& file, const WalkthroughCommands& commands);
/// Reads one line without a remark. Returns nothing when it is not understood.
std::optional<WalkthroughStep> readStep(std::string_view line, const WalkthroughCommands& commands);
