#include "settings/ErrorTracker.hpp"

ErrorTracker& ErrorTracker::getInstance() {
    static auto& instance = *new ErrorTracker;
    return instance;
}

void ErrorTracker::setError(int code, std::string_view message) {
    _errorCode = code;
    _errorMessage = message;
}

void ErrorTracker::clearOverride() {
    overrideErrorHandling = forceToTitleScreen = logUserOut = false;
}
