/*
 * Asks the service whether the login still holds, and sorts each reply into success, strike or
 * fatal failure. The callbacks that start() sets up all end in judge(), which reports the error to
 * the owner only when the strike count says that the session is given up.
 */
#include "screens/game/SessionCheck.hpp"

#include "player/session/LoginInformation.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "service/transport/ServerCommunicationManager.hpp"
#include "settings/ErrorCodes.hpp"

#include <string>
#include <utility>

namespace {

constexpr int MAX_STRIKES = 3;

ServiceError transportError(int code) {
    return {code, std::string(ErrorCodes::GENERIC_MESSAGE)};
}

} // namespace

bool SessionStrikes::count(Outcome outcome) {
    if (outcome == Outcome::Success) {
        _strikes = 0;
        return false;
    }
    ++_strikes;
    // Two strikes, a success and another strike leave the count at 1. Giving up does not reset it,
    // so a further strike returns true again.
    return outcome == Outcome::Fatal || _strikes >= MAX_STRIKES;
}

SessionCheck::SessionCheck(std::function<void(const ServiceError&)> givenUp) : _givenUp(std::move(givenUp)) {}

void SessionCheck::start() {
    // One call at a time, because cancel() withdraws the request of the latest receiver.
    if (_call.isWaiting() || !LoginInformation::getInstance().loggedIn()) return;
    using enum SessionStrikes::Outcome;
    const auto refused = [this](const ServerComErrorEvent& refusal) {
        const ServiceError error = refusal.errorToShow();
        judge(ErrorCodes::isThreeStrikesError(error.code) ? Strike : Fatal, error);
    };
    _receiver = _call.receiver<ValidLoginReceiver>({
        .complete = [this] { judge(Success, {}); },
        .refused = refused,
        .ioError = [this] { judge(Strike, transportError(ErrorCodes::GENERIC_IO_ERROR)); },
        .securityError = [this] { judge(Fatal, transportError(ErrorCodes::GENERIC_SECURITY_ERROR)); },
    });
    BrackleRequester::makeIsValidCall("", "", _receiver);
}

void SessionCheck::cancel() {
    // Before the first start() there is no receiver to dereference below.
    if (!_call.isWaiting()) return;
    _call.forget();
    ServerCommunicationManager::getInstance().cancelRequestFor(*_receiver);
}

void SessionCheck::judge(SessionStrikes::Outcome outcome, const ServiceError& error) {
    if (_strikes.count(outcome)) _givenUp(error);
}
