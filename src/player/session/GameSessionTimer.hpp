#pragma once

#include "framework/IBrackleGameState.hpp"
#include "platform/device/Timer.hpp"
#include "player/session/IPlayerService.hpp"

#include <string>

/// Watches a login. It looks at the clock once a minute, and asks the service once five minutes have passed since the
/// session was last confirmed. It tells the active screen when the service refuses the session, or when fifteen
/// minutes pass without a confirmation, and goes on doing so until it is deactivated.
class GameSessionTimer {
public:
    GameSessionTimer();

    /// Starts a new period. The screen stays.
    void activate();
    /// Stops, and forgets the screen.
    void deactivate();
    bool active() const { return _checkTimer.running(); }

    /// The screen that is told when the session ends, or null.
    IBrackleGameState* activeGameSession() const { return _screen; }
    void setActiveGameSession(IBrackleGameState* screen) { _screen = screen; }

private:
    void tick();
    void takeOutcome(const IPlayerService::Outcome& outcome);
    void endSession(int code, const std::string& message);

    Timer _checkTimer;
    Listening _ticks;
    IBrackleGameState* _screen = nullptr;
    double _confirmedAt = 0; // Wall time.
    /// Counts the logins, so that a late answer about an earlier one is ignored.
    int _login = 0;
};
