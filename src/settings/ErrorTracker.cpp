/*
 * Stores one error for the whole program, each new one replacing the last; a message that trims to
 * nothing becomes the generic text, and the override flags stay untouched.
 */
#include "settings/ErrorTracker.hpp"

#include "base/Strings.hpp"
#include "settings/ErrorCodes.hpp"

ErrorTracker& ErrorTracker::getInstance() {
    static auto& instance = *new ErrorTracker;
    return instance;
}

void ErrorTracker::setError(int code, std::string_view message) {
    _errorCode = code;
    _errorMessage = trim(message).empty() ? ErrorCodes::GENERIC_MESSAGE : message;
}

void ErrorTracker::clearOverride() {
    overrideErrorHandling = forceToTitleScreen = logUserOut = false;
}
