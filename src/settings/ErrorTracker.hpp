#pragma once

#include <string>
#include <string_view>

/// The last error that the player has to see. Whoever opens the error screen fills it first.
class ErrorTracker {
public:
    static ErrorTracker& getInstance();

    /// Without a message, the player is told of an error in general.
    void setError(int code, std::string_view message);
    /// A code of the web service, or one of ErrorCodes.
    int errorCode() const { return _errorCode; }
    /// The error screen shows this text unchanged.
    const std::string& errorMessage() const { return _errorMessage; }

    /// When this is set, the error screen follows `forceToTitleScreen` and `logUserOut` instead of its rules for each
    /// code.
    bool overrideErrorHandling = false;
    /// The player can only go to the title screen, and is not offered to check the connection again.
    bool forceToTitleScreen = false;
    /// The player is logged out on the way to the title screen.
    bool logUserOut = false;
    /// Resets the three flags. The code and the message are kept.
    void clearOverride();

private:
    ErrorTracker() = default;
    int _errorCode = 0;
    std::string _errorMessage;
};
