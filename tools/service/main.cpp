// Serves the stand-in for the web service over HTTP. docs/service.md is the manual.
#include "HttpServer.hpp"
#include "base/Clock.hpp"
#include "base/Random.hpp"
#include "stand_in/Text.hpp"

#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <iostream>
#include <random>
#include <thread>

namespace {

const char* const USAGE = R"(service [--port N] [--home FOLDER] [--order "WORDS"]... [--parent PID]
  --port    0, the default, takes a free port
  --home    the folder of the state file; by default munchwall-service in the user's data folder
  --order   a fault or another order for a test; may be repeated
  --parent  the process that started the stand-in; when it ends, the stand-in ends too)";

// An empty home is filled in at the end of readArguments(), and a parent of 0 means that no
// process is watched.
struct Arguments {
    int port = 0;
    std::filesystem::path home;
    std::vector<std::string> orders;
    pid_t parent = 0;
};

// An empty variable counts as one that is not set, so it cannot lead to a path relative to the
// working folder.
std::filesystem::path defaultHome() {
    const char* const data = std::getenv("XDG_DATA_HOME");
    if (data && *data) return std::filesystem::path(data) / "munchwall-service";
    const char* const home = std::getenv("HOME");
    if (home && *home) return std::filesystem::path(home) / ".local/share/munchwall-service";
    throw std::runtime_error("HOME is not set. Name a folder with --home.");
}

int readNumberUpTo(const std::string& word, int max) {
    const auto number = standin::readNumber(word);
    // The range is checked before the cast, so a number too large for an int is refused and not
    // cut down.
    if (!number || *number < 0 || *number > max) throw std::runtime_error(USAGE);
    return static_cast<int>(*number);
}

Arguments readArguments(const std::vector<std::string>& words) {
    // Every option has exactly one value. An even count guarantees that words[i + 1] exists in the
    // loop.
    if (words.size() % 2 != 0) throw std::runtime_error(USAGE);
    Arguments arguments;
    for (std::size_t i = 0; i < words.size(); i += 2) {
        const std::string& value = words[i + 1];
        if (words[i] == "--port")
            arguments.port = readNumberUpTo(value, 65535);
        else if (words[i] == "--home")
            arguments.home = value;
        else if (words[i] == "--order")
            arguments.orders.push_back(value);
        else if (words[i] == "--parent")
            arguments.parent = readNumberUpTo(value, std::numeric_limits<pid_t>::max());
        else
            throw std::runtime_error(USAGE);
    }
    // The default is only looked up when it is needed, so with --home the program also runs where
    // HOME is not set.
    if (arguments.home.empty()) arguments.home = defaultHome();
    return arguments;
}

/// Ending at any moment is safe, since every change is in the state file before it is answered.
void endWith(pid_t parent) {
    // When a parent ends, the system gives its child another one, so getppid() changes and the
    // loop notices within about 100 ms. A number that is not the real parent's ends the program at
    // once. _Exit() runs no destructors of static objects, which other threads might still be
    // using.
    std::thread([parent] {
        while (getppid() == parent) std::this_thread::sleep_for(std::chrono::milliseconds(100));
        std::_Exit(EXIT_SUCCESS);
    }).detach();
}

} // namespace

int main(int argc, char** argv) {
    try {
        const Arguments arguments = readArguments({argv + 1, argv + argc});
        if (arguments.parent != 0) endWith(arguments.parent);
        std::signal(SIGPIPE, SIG_IGN); // A client may hang up before its answer is written.

        const RealClock clock;
        Random random(std::random_device {}());
        standin::HttpServer server(arguments.port);
        standin::StandIn standIn(clock, random, {server.address(), arguments.home});
        standIn.order({"ok"}); // The faults of an earlier run are over.
        // These follow the reset above, which would otherwise undo them, and come before the first
        // request is served.
        for (const std::string& order : arguments.orders) standIn.order(standin::splitList(order, " "));

        // The flush of endl matters: serve() does not return while it serves, and a program that
        // reads this through a pipe would wait for the address.
        std::cout << server.address() << std::endl;
        server.serve(standIn);
        return EXIT_SUCCESS;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
