/*
 * Starts Xvfb as a child process, learns its display number through a pipe, and stops it with the
 * object.
 */
#include "support/VirtualScreen.hpp"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <stdexcept>
#include <string>

VirtualScreen::VirtualScreen(int width, int height) {
    const std::string size = std::to_string(width) + "x" + std::to_string(height) + "x24";
    int number[2]; // The server chooses a free one and writes it here.
    if (pipe(number) != 0) throw std::runtime_error("no pipe");
    _server = fork();
    if (_server == 0) {
        const std::string target = std::to_string(number[1]);
        execlp("Xvfb", "Xvfb", "-displayfd", target.c_str(), "-screen", "0", size.c_str(), "-nolisten", "tcp", nullptr);
        _exit(1);
    }
    // With this copy open, the read below would never see the end of the pipe if Xvfb failed to
    // start.
    close(number[1]);
    std::string display = ":";
    for (char digit = 0; read(number[0], &digit, 1) == 1 && digit != '\n';) display += digit;
    close(number[0]);
    // A lone colon means that no number came.
    _running = display.size() > 1;
    if (_running) setenv("DISPLAY", display.c_str(), 1);
}

VirtualScreen::~VirtualScreen() {
    if (_server <= 0) return;
    kill(_server, SIGTERM);
    // Collects the ended child, which would otherwise remain as a zombie.
    waitpid(_server, nullptr, 0);
}
