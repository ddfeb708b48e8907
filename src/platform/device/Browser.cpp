#include "platform/device/Browser.hpp"

#include "platform/device/Device.hpp"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <utility>

namespace {

/// Some desktops run the browser itself inside their program, which then does not end. Milliseconds.
constexpr double LONGEST_OPENING = 5000;

double runTime() {
    return Device::current().clock().runTime();
}

} // namespace

void Browser::open(const std::string& address, Outcome outcome) {
    if (_opener != 0) finish(true);
    std::string program = "xdg-open";
    std::string argument = address;
    char* const arguments[] {program.data(), argument.data(), nullptr};
    if (posix_spawnp(&_opener, program.c_str(), nullptr, nullptr, arguments, environ) != 0) {
        _opener = 0;
        outcome(false);
        return;
    }
    _outcome = std::move(outcome);
    _start = runTime();
    _timer.start();
}

void Browser::look() {
    int status = 0;
    if (waitpid(_opener, &status, WNOHANG) != 0) {
        finish(WIFEXITED(status) && WEXITSTATUS(status) == 0);
    } else if (runTime() - _start >= LONGEST_OPENING) {
        finish(true);
    }
}

void Browser::finish(bool isOpen) {
    _timer.stop();
    _opener = 0;
    // The callback may open the next address.
    std::exchange(_outcome, nullptr)(isOpen);
}
