#pragma once

#include <cstdint>
#include <optional>

struct SDL_Window;

/// The system's id of a window, with which another process can draw inside it. Returns nothing when the system does not
/// allow that.
std::optional<std::uint64_t> windowNumber(SDL_Window* window);
