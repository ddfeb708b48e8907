/*
 * Compares the time until the game's first frame with that of a yardstick program. The benchmark
 * starts each program as a child and waits for one byte through a pipe. For the game it starts
 * itself again with "--show", which leads main into showOneFrame instead of the measurement.
 */
#include "Figure.hpp"

#include "app/BrackleMain.hpp"
#include "base/TemporaryFolder.hpp"
#include "platform/device/Device.hpp"
#include "support/VirtualScreen.hpp"

#include <cstdlib>
#include <stdexcept>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

namespace {

/// The game until its first frame, which it reports with a byte on its standard output.
void showOneFrame(const char* home) {
    Device device({.width = 1280, .height = 960, .title = "Munchwall", .home = home});
    device.stage().add<BrackleMain>(device.stage());
    device.turn();
    // Leaving at once skips destructors and exit handlers, which would otherwise be timed, as the
    // parent waits for the child's end.
    _exit(write(STDOUT_FILENO, "1", 1) == 1 ? EXIT_SUCCESS : EXIT_FAILURE);
}

/// Starts a program and waits for its first frame.
void awaitFrame(const char* program, const char* home) {
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe");
    const pid_t child = fork();
    if (child == 0) {
        dup2(ends[1], STDOUT_FILENO);
        execl(program, program, "--show", home, nullptr);
        _exit(EXIT_FAILURE);
    }
    // The parent must give up its own writing end. Otherwise read would wait for ever on a child
    // that dies without a byte, because the pipe would never report its end.
    close(ends[1]);
    char frame = 0;
    const bool came = read(ends[0], &frame, 1) == 1;
    close(ends[0]);
    // The child is collected before the throw, so a failed start leaves no zombie behind.
    waitpid(child, nullptr, 0);
    if (!came) throw std::runtime_error(std::string(program) + " shows no frame");
}

} // namespace

int main(int argc, char** argv) {
    // This comes before isWanted, because the child's words are not the name of a benchmark.
    if (argc > 2 && std::string_view(argv[1]) == "--show") showOneFrame(argv[2]);
    if (!isWanted(argc, argv, "start")) return EXIT_SUCCESS;
    const VirtualScreen screen;
    if (!screen.isRunning()) return std::puts("start: there is no Xvfb to show it on"), EXIT_FAILURE;
    const TemporaryFolder home;
    const double yardstick = bestOf(20, [&] { awaitFrame(START_YARDSTICK, home.path().c_str()); });
    // The path is resolved in the child, where it still names this same program.
    const double ours = bestOf(20, [&] { awaitFrame("/proc/self/exe", home.path().c_str()); });
    printRatio("start", ours, {"all cores, beside a bare SDL window", yardstick}, 1.5);
}
