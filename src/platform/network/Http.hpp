#pragma once

#include "base/Event.hpp"
#include "platform/network/Address.hpp"

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

struct HttpRequest {
    std::string url {};
    bool post = false;                                        // Else it gets.
    std::vector<std::pair<std::string, std::string>> form {}; // Sent in order as UTF-8; empty values too.
    std::vector<std::pair<std::string, std::string>> headers {};
    std::size_t maxBytes = 64 << 20; // A longer answer is a failure.
    int timeoutSeconds = 0;          // Seconds without a byte, after which it is one, too. 0: it waits for ever.
};

/// One request on its way. It ends with exactly one of complete, ioError and securityError (a FailureEvent with the id
/// 2032 for the transport), sent between frames, never inside the call that started it.
class HttpTransfer : public EventSource {
public:
    virtual const std::string& body() const = 0; // Whole once it is complete.
    virtual int status() const = 0;              // 0 before an answer.
    virtual void close() = 0;                    // No event follows.
};

/// Redirects are not followed, certificates always checked, plain http is for this machine only, nothing is kept.
class Network {
public:
    virtual ~Network() = default;
    virtual std::shared_ptr<HttpTransfer> send(HttpRequest request) = 0; // Ends with its last handle.
    virtual void sendAndForget(HttpRequest request) = 0;                 // Kept until it has left.

    // For the main loop only.
    virtual void step() {} // Moves all transfers on and sends the events of those that have ended.
    virtual bool isBusy() const { return false; } // Something is on its way.
    /// Sleeps until a socket stirs, somebody calls wake() or the time is over. It may be called on another thread while
    /// the main one does nothing with the network.
    virtual void wait([[maybe_unused]] int milliseconds) {}
    virtual void wake() {} // From any thread.
};

std::unique_ptr<Network> openNetwork();
