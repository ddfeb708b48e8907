/*
 * Calls the server function as soon as a request is sent, but holds its answer back until the
 * clock reaches the due time. send() keeps a weak handle to each transfer, and step() delivers
 * what is due and forgets what is over. Nothing arrives unless step() is called.
 */
#include "walkthrough/MemoryNetwork.hpp"

#include "base/ErrorTrap.hpp"

#include <utility>

namespace {

constexpr double LATENCY = 50; // Milliseconds.
constexpr int FAILURE_ID = 2032;

} // namespace

class MemoryNetwork::Transfer : public HttpTransfer {
public:
    Transfer(Answer answer, double dueTime) : _answer(std::move(answer)), _dueTime(dueTime) {}

    const std::string& body() const override { return _arrived.body; }
    int status() const override { return _arrived.status; }
    void close() override { _isOver = true; }

    bool isOver() const { return _isOver; }
    void deliverWhenDue(double now) {
        // A closed transfer stays silent. The flag is set before the event goes out, so a listener
        // already finds the transfer over, with its body and status in place.
        if (_isOver || now < _dueTime) return;
        _isOver = true;
        _arrived = std::move(_answer);
        if (status() >= 200 && status() <= 299) {
            EventSource::send(EventType::COMPLETE);
            return;
        }
        const std::string reason =
            status() == 0 ? "The connection failed" : "The server answered with the status " + std::to_string(status());
        FailureEvent failure(EventType::IO_ERROR, reason, FAILURE_ID, body());
        EventSource::send(failure);
    }

private:
    Answer _answer, _arrived;
    double _dueTime;
    bool _isOver = false;
};

MemoryNetwork::MemoryNetwork(std::shared_ptr<const Clock> clock, Server server)
    : _clock(std::move(clock)), _server(std::move(server)) {}

std::shared_ptr<HttpTransfer> MemoryNetwork::send(HttpRequest request) {
    Answer answer = _server(request);
    const double timeout = request.timeoutSeconds * 1000.;
    // An answer that would come too late becomes a failed connection at the timeout. With 10
    // seconds and an infinite delay, it fails 10000 + 50 milliseconds after sending. A timeout of
    // 0 sets no limit.
    if (timeout > 0 && answer.delay > timeout) answer = {.delay = timeout};
    // A body above the limit fails as well, with status 0 and no body, but after the same delay.
    if (answer.body.size() > request.maxBytes) answer = {.delay = answer.delay};
    const double dueTime = _clock->runTime() + LATENCY + answer.delay;
    auto transfer = std::make_shared<Transfer>(std::move(answer), dueTime);
    // The caller owns the transfer. Once it lets go of it, lock() in step() finds nothing and the
    // answer is dropped.
    _transfers.push_back(transfer);
    return transfer;
}

void MemoryNetwork::sendAndForget(HttpRequest request) {
    _server(request);
}

void MemoryNetwork::step() {
    const auto transfers = _transfers; // Listeners may send more.
    for (const auto& handle : transfers)
        if (const auto transfer = handle.lock())
            ErrorTrap::run("answer", [&] { transfer->deliverWhenDue(_clock->runTime()); });
    // Closed transfers leave the list here too, so isWaiting() can stay true until the step after
    // a close().
    std::erase_if(_transfers, [](const auto& handle) { return handle.expired() || handle.lock()->isOver(); });
}
