#include "player/session/GameSessionTimer.hpp"

#include "platform/device/Device.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/ProjectSettings.hpp"

namespace {

// All times are in milliseconds.
constexpr int TICK_TIME = 60'000;
constexpr int EXPIRATION_TIME = ProjectSettings::timeoutGameServer();
constexpr int REFRESH_TIME = EXPIRATION_TIME / 3;

/// The code of a refusal that was no answer with a status.
constexpr int NO_STATUS_CODE = -1;

double now() {
    return Device::current().clock().wallTime();
}

} // namespace

GameSessionTimer::GameSessionTimer()
    : _checkTimer(TICK_TIME), _ticks(_checkTimer.on(EventType::TIMER, [this] { tick(); })) {}

void GameSessionTimer::activate() {
    ++_login;
    _confirmedAt = now();
    _checkTimer.start();
}

void GameSessionTimer::deactivate() {
    _screen = nullptr;
    _checkTimer.stop();
}

void GameSessionTimer::tick() {
    const double age = now() - _confirmedAt;
    if (age >= EXPIRATION_TIME) {
        endSession(ErrorCodes::SESSION_EXPIRED, std::string(ErrorCodes::SESSION_EXPIRED_MESSAGE));
    } else if (age > REFRESH_TIME) {
        IPlayerService::current().checkSession([this, login = _login](const IPlayerService::Outcome& outcome) {
            if (login == _login) takeOutcome(outcome);
        });
    }
}

void GameSessionTimer::takeOutcome(const IPlayerService::Outcome& outcome) {
    using Kind = IPlayerService::Outcome::Kind;
    if (outcome.kind == Kind::Complete) {
        _confirmedAt = now();
        return;
    }
    // After a failure that may pass, the next tick asks again.
    if (outcome.kind == Kind::NoConnection) return;

    // Without a status, the real reason is the one that the receiver has recorded.
    const ErrorTracker& recorded = ErrorTracker::getInstance();
    const bool hasStatus = outcome.code != NO_STATUS_CODE;
    const int code = hasStatus ? outcome.code : recorded.errorCode();
    if (!ErrorCodes::isThreeStrikesError(code)) endSession(code, hasStatus ? outcome.message : recorded.errorMessage());
}

void GameSessionTimer::endSession(int code, const std::string& message) {
    if (_screen) _screen->handleGameSessionExpired(code, message);
}
