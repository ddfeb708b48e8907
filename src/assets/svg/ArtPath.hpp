#pragma once

#include "platform/painting/Vector.hpp"

#include <string_view>

/// The `d` of a path, all commands. Throws std::invalid_argument where it is broken.
Outline readPath(std::string_view data);
