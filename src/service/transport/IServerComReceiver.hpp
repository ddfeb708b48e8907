#pragma once

#include "base/Event.hpp"

#include <memory>
#include <string>

/// Is told the outcome of a request: exactly one of the three functions is called, unless the request is cancelled.
class IServerComReceiver {
public:
    virtual ~IServerComReceiver() = default;

    /// The request is about to leave. Until then it changes nothing at the service.
    virtual void requestLeaves() {}
    /// The request was cancelled after it had left. The service may still carry it out.
    virtual void requestCancelled() {}

    /// An answer has arrived. The text is its whole body.
    virtual void responseComplete(const std::string& answer) = 0;
    /// The transfer has failed or timed out. The failure holds whatever body came with it.
    virtual void responseIOError(const FailureEvent& failure) = 0;
    /// The transfer was refused for security reasons.
    virtual void responseSecurityError(const FailureEvent& failure) = 0;
};

/// A request keeps its receiver alive, so a purchase is booked even when the screen that made it has gone.
using ReceiverPointer = std::shared_ptr<IServerComReceiver>;
