#pragma once

#include <string>

/// What every screen can do besides showing itself, the two splashes excepted.
class IBrackleGameState {
public:
    virtual ~IBrackleGameState() = default;
    /// The login has run out or could not be confirmed. Told to the screen that is active then.
    virtual void handleGameSessionExpired(int code, const std::string& message) = 0;
};
