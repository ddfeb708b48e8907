#pragma once

#include <string>
#include <string_view>

/// Where code reports mistakes of our own: a name that nobody registered, a definition or a picture that is missing.
/// What a player, a file or a server can cause is no case for it.
class ErrorReporter {
public:
    static ErrorReporter& getInstance();

    /// Throws a std::logic_error with just this text, which ends the frame or event that is being handled. A player's
    /// game goes on with the next one; a test fails.
    [[noreturn]] void reportError(const std::string& message);
    void reportWarning(std::string_view message); // Only written to the standard error output.

private:
    ErrorReporter() = default;
};
