#pragma once

#include "base/Event.hpp"

#include <optional>
#include <string>
#include <utility>

/// A code and a message as the error screen shows them.
struct ServiceError {
    int code = 0;
    std::string message;

    bool operator==(const ServiceError&) const = default;
};

/// The answer to a call was accepted, and the player's data hold what it said.
struct ServerComEvent : Event {
    static constexpr EventKind<ServerComEvent> COMPLETE {"complete"};

    explicit ServerComEvent(std::string answer = "") : Event(COMPLETE.name), responseData(std::move(answer)) {}

    std::string responseData;
};

/// The answer to a call was refused.
struct ServerComErrorEvent : Event {
    static constexpr EventKind<ServerComErrorEvent> RESPONSE_COMPLETE_ERROR {"responseCompleteError"};
    /// The code of an answer that carried none.
    static constexpr int NO_CODE = -1;

    ServerComErrorEvent(int code, std::string message, std::string answer = "")
        : Event(RESPONSE_COMPLETE_ERROR.name), errorCode(code), errorMessage(std::move(message)),
          responseData(std::move(answer)) {}

    /// What to tell the player: the recorded error when there is one, otherwise the event's own code and message.
    ServiceError errorToShow() const { return recorded.value_or(ServiceError {errorCode, errorMessage}); }

    /// The status code of the answer. Test this one to react to a particular refusal, such as a changed price.
    int errorCode;
    std::string errorMessage;
    std::string responseData;
    /// What the receiver has put into ErrorTracker. For a dead session that is 5300 or 5302, while errorCode is -1.
    std::optional<ServiceError> recorded;
};
