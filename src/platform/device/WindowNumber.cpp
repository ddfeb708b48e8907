#include "platform/device/WindowNumber.hpp"

#include <SDL_syswm.h> // Brings the system's own names, "Window" among them, and so must stay alone.

std::optional<std::uint64_t> windowNumber([[maybe_unused]] SDL_Window* window) {
#ifdef SDL_VIDEO_DRIVER_X11
    SDL_SysWMinfo facts;
    SDL_VERSION(&facts.version);
    if (SDL_GetWindowWMInfo(window, &facts) && facts.subsystem == SDL_SYSWM_X11) return facts.info.x11.window;
#endif
    return std::nullopt;
}
