/*
 * Runs tasks behind a catch-all. One flag, shared by all callers, decides whether an exception is
 * rethrown or printed.
 */
#include "base/ErrorTrap.hpp"

#include <cstdio>
#include <exception>
#include <set>
#include <string>

namespace {

bool isOpen = false;

void log(std::string_view place, const std::string& what) {
    static std::set<std::string> known;
    const std::string text = "error in " + std::string(place) + ": " + what;
    // insert() tells whether the text is new, so a listener that fails in every frame prints one
    // line.
    if (known.insert(text).second) std::fprintf(stderr, "%s\n", text.c_str());
}

} // namespace

void ErrorTrap::run(std::string_view place, const std::function<void()>& task) {
    try {
        task();
    } catch (const std::exception& error) {
        if (isOpen) throw;
        log(place, error.what());
    } catch (...) {
        if (isOpen) throw;
        log(place, "something that is no exception was thrown");
    }
}

void ErrorTrap::setOpen(bool open) {
    isOpen = open;
}
