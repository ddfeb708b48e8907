/*
 * Runs a task and logs what it throws to stderr, unless the trap is open: then the exception goes
 * on to the caller.
 */
#include "platform/ErrorTrap.hpp"

#include <cstdio>
#include <exception>
#include <set>
#include <string>

namespace {

bool isOpen = false;

void log(const std::string& text) {
    static std::set<std::string> known;
    // A text is printed only the first time, so an error that repeats does not flood the output.
    if (known.insert(text).second) std::fprintf(stderr, "error: %s\n", text.c_str());
}

} // namespace

void ErrorTrap::run(const std::function<void()>& task) {
    try {
        task();
    } catch (const std::exception& error) {
        if (isOpen) throw;
        log(error.what());
    } catch (...) {
        if (isOpen) throw;
        log("something that is no exception was thrown");
    }
}

void ErrorTrap::setOpen(bool open) {
    isOpen = open;
}
