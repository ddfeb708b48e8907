#include <SDL.h>

#include <unistd.h>

/// The smallest program that shows one frame. It says so with a byte on its standard output.
int main(int, char**) {
    SDL_Init(SDL_INIT_VIDEO);
    SDL_Window* window =
        SDL_CreateWindow("yardstick", SDL_WINDOWPOS_UNDEFINED, SDL_WINDOWPOS_UNDEFINED, 1280, 960, SDL_WINDOW_SHOWN);
    SDL_FillRect(SDL_GetWindowSurface(window), nullptr, 0x336699);
    SDL_UpdateWindowSurface(window);
    _exit(write(STDOUT_FILENO, "1", 1) == 1 ? 0 : 1);
}
