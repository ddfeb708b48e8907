#pragma once

#include <string>
#include <string_view>

/// The last error that the player has to see. Whoever opens the error screen fills it first.
class ErrorTracker {
public:
    static ErrorTracker& getInstance();

    void setError(int code, std::string_view message);
    int errorCode() const { return _errorCode; }                      // Of the web service, or one of the game's own.
    const std::string& errorMessage() const { return _errorMessage; } // Shown as it stands.

    bool overrideErrorHandling = false; // The two below count, in place of the error screen's rules for each code.
    bool forceToTitleScreen = false;    // The only way out; else the player may check again.
    bool logUserOut = false;            // On that way.
    void clearOverride();               // All three; the error stays.

private:
    ErrorTracker() = default;
    int _errorCode = 0;
    std::string _errorMessage;
};
