#pragma once

#include "platform/painting/Vector.hpp"

#include <string_view>

/// Parses the `d` attribute of a path, with all commands. Throws std::invalid_argument when it is malformed.
Outline readPath(std::string_view data);
