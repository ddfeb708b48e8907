#pragma once

#include <string>
#include <string_view>

/// Reports bugs of our own, such as an unregistered name or a missing definition. Do not use it for what a player, a
/// file or a server can cause.
class ErrorReporter {
public:
    static ErrorReporter& getInstance();

    /// Throws a std::logic_error with this text, which aborts the frame or event that is being handled. The game goes
    /// on with the next one, but a test fails.
    [[noreturn]] void reportError(const std::string& message);
    /// Writes the message to the standard error output, unless that is turned off.
    void reportWarning(std::string_view message);
    /// Warnings are for developers. Tests and tools print them, and the game does so only when it is asked to.
    void setPrintsWarnings(bool prints) { _printsWarnings = prints; }

private:
    ErrorReporter() = default;

    bool _printsWarnings = true;
};
