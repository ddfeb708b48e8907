#pragma once

#include <cstdint>
#include <optional>

struct SDL_Window;

/// The system's number for a window, by which another program can show something inside it. None when the system keeps
/// programs apart.
std::optional<std::uint64_t> windowNumber(SDL_Window* window);
