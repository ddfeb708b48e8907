#pragma once

#include "base/Event.hpp"
#include "platform/device/Timer.hpp"
#include "service/transport/ServerComRequest.hpp"

#include <cstddef>
#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

class HttpTransfer;

/// The transport of all calls: a first-in first-out queue with one request on the wire.
///
/// The next request goes out when the receiver of the one before has returned. Nothing is ever sent twice.
class ServerCommunicationManager {
public:
    /// A longer answer fails its request. As a tree, XML takes some fifty times the memory of its text.
    static constexpr std::size_t MAX_ANSWER_BYTES = 4 << 20;

    static ServerCommunicationManager& getInstance();

    /// Queues the request. One whose response is ignored goes out at once instead.
    void sendURLRequest(ServerComRequest request);
    /// Cancels one request with this path: the one on the wire, or else the one that was queued last. Its receiver
    /// hears no outcome. A request whose outcome is being delivered cannot be cancelled.
    void cancelRequest(std::string_view requestPath);
    /// Cancels the request of this receiver in the same way, and no other request with its path.
    void cancelRequestFor(const IServerComReceiver& receiver);
    /// Whether a request for this receiver is in the queue, on the wire or being delivered.
    bool hasRequestFor(const IServerComReceiver& receiver) const;

    /// From now on a request fails when it has no outcome this long after it was put on the wire.
    void enableManualTimeout(int milliseconds);
    /// Stops the timeout of the request on the wire.
    void stopTimer();

    /// Whether requests and answers are written as warnings, with their secrets masked.
    bool reportRequests() const { return _reportRequests; }
    void setReportRequests(bool report) { _reportRequests = report; }

private:
    ServerCommunicationManager() = default;

    void cancelMatching(const std::function<bool(const ServerComRequest&)>& matches);
    void makeCall();
    void handleAnswer();
    void handleIOError(const FailureEvent& failure);
    void handleSecurityError(const FailureEvent& failure);
    void handleTimeout();
    void closeTransfer();
    void deliver(const std::function<void(IServerComReceiver&)>& tell);
    void checkNextCall();

    void reportRequest(const ServerComRequest& request) const;
    void reportFailure(std::string_view kind) const;
    void reportAnswer(std::string_view heading, std::string_view answer) const;

    /// The first request is on the wire, or its outcome is being delivered.
    std::deque<ServerComRequest> _requestQueue;
    /// The transfer of the first request. It is null while an outcome is being delivered.
    std::shared_ptr<HttpTransfer> _serverLoader;
    std::optional<Timer> _timeoutTimer;
    Listenings _listenings;
    bool _reportRequests = false;
};
