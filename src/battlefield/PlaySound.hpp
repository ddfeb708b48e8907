#pragma once

#include <functional>
#include <string_view>

/// Plays a sound effect by its name. Tests hand in one that takes notes.
using PlaySound = std::function<void(std::string_view name)>;
