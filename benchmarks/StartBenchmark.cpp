#include "Figure.hpp"

#include "platform/BitmapDisplay.hpp"
#include "platform/Device.hpp"

#include <cstdlib>
#include <stdexcept>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

namespace {

/// What a game does until its first frame; it says so with a byte on its standard output.
void showOneFrame() {
    Device::Options options;
    options.home = "/nonexistent"; // Nothing is kept.
    Device device(options);
    auto& background = device.stage().add<BitmapDisplay>(std::make_shared<Bitmap>(1, 1, 1, 0xFF336699));
    background.setWidth(640);
    background.setHeight(480);
    device.turn();
    _exit(write(STDOUT_FILENO, "1", 1) == 1 ? EXIT_SUCCESS : EXIT_FAILURE);
}

/// Starts a program and waits for its first frame.
void awaitFrame(const char* program, const char* argument) {
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe");
    const pid_t child = fork();
    if (child == 0) {
        dup2(ends[1], STDOUT_FILENO);
        execl(program, program, argument, nullptr);
        _exit(EXIT_FAILURE);
    }
    close(ends[1]);
    char frame = 0;
    const bool came = read(ends[0], &frame, 1) == 1;
    close(ends[0]);
    waitpid(child, nullptr, 0);
    if (!came) throw std::runtime_error(std::string(program) + " shows no frame");
}

} // namespace

int main(int argc, char** argv) {
    if (argc > 1 && std::string_view(argv[1]) == "--show") showOneFrame();
    if (!isWanted(argc, argv, "start")) return EXIT_SUCCESS;
    if (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY")) setenv("SDL_VIDEODRIVER", "dummy", 1);
    const double yardstick = bestOf(20, [] { awaitFrame(START_YARDSTICK, nullptr); });
    const double ours = bestOf(20, [] { awaitFrame("/proc/self/exe", "--show"); });
    printFigure("start", ours, yardstick, 1.5);
}
