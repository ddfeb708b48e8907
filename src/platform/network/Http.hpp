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
    /// The method is POST when this is set, and GET otherwise. A POST is never sent twice.
    bool post = false;
    /// The fields of a POST. They are sent in order as UTF-8, empty values included.
    std::vector<std::pair<std::string, std::string>> form {};
    std::vector<std::pair<std::string, std::string>> headers {};
    std::size_t maxBytes = 64 << 20; // A longer answer fails the request.
    /// The request fails when connecting takes this long, or when less than 500 bytes a second arrive for this long.
    /// With 0, only connecting has a timeout, of five minutes.
    int timeoutSeconds = 0;
};

/// One running request. It ends with exactly one of COMPLETE, IO_ERROR and SECURITY_ERROR; a failure has the id 2032.
/// The event is sent between frames, never from inside the call that started the request.
class HttpTransfer : public EventSource {
public:
    /// The body is whole only after COMPLETE.
    virtual const std::string& body() const = 0;
    /// The HTTP status, or 0 while there is no answer.
    virtual int status() const = 0;
    /// Cancels the request. No event follows.
    virtual void close() = 0;
};

/// Sends HTTP requests. It follows no redirects, always checks certificates, allows plain http only to this machine,
/// and keeps neither cookies nor a cache.
class Network {
public:
    virtual ~Network() = default;
    /// The request is cancelled when the last pointer to its transfer is dropped.
    virtual std::shared_ptr<HttpTransfer> send(HttpRequest request) = 0;
    /// Sends a request whose answer is ignored. The network keeps it alive until it ends or times out.
    virtual void sendAndForget(HttpRequest request) = 0;

    // For the main loop only.
    /// Advances all transfers, and sends the events of those that have ended.
    virtual void step() {}
    /// Whether any request is running.
    virtual bool isBusy() const { return false; }
    /// Sleeps until a socket has data or the time is over.
    virtual void wait([[maybe_unused]] int milliseconds) {}
};

std::unique_ptr<Network> openNetwork();
