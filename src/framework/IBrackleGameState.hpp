#pragma once

#include <string>

/// Every screen implements this, except the two splash screens.
class IBrackleGameState {
public:
    virtual ~IBrackleGameState() = default;
    /// Called on the active screen when the login has expired or could not be confirmed.
    virtual void handleGameSessionExpired(int code, const std::string& message) = 0;
};
