/*
 * Sends queued requests one at a time and hands each outcome to the receiver of its request. The
 * front of `_requestQueue` is the active request: makeCall puts it on the wire, one of four
 * handlers turns its end into a receiver call through deliver, and checkNextCall pops it and
 * starts the next. During that receiver call the front stays in place while `_serverLoader` is
 * already null, which is how cancelling tells a request on the wire from one being delivered.
 * Requests whose response is ignored bypass the queue.
 */
#include "service/transport/ServerCommunicationManager.hpp"

#include "base/ErrorReporter.hpp"
#include "platform/device/Device.hpp"
#include "platform/network/Http.hpp"
#include "service/transport/RequestLog.hpp"
#include "settings/ErrorCodes.hpp"

#include <algorithm>
#include <iterator>
#include <utility>

namespace {

// Each request goes out as a POST, even with an empty form, and with the same limit for the
// answer: 4 << 20 is 4 * 1,048,576 = 4,194,304 bytes.
HttpRequest toHttp(const ServerComRequest& request) {
    return {
        .url = request.requestPath(),
        .post = true,
        .form = request.variables(),
        .headers = request.requestHeaders(),
        .maxBytes = ServerCommunicationManager::MAX_ANSWER_BYTES,
    };
}

void warn(const std::string& text) {
    ErrorReporter::getInstance().reportWarning(text);
}

} // namespace

ServerCommunicationManager& ServerCommunicationManager::getInstance() {
    static auto& instance = *new ServerCommunicationManager;
    return instance;
}

void ServerCommunicationManager::sendURLRequest(ServerComRequest request) {
    if (request.ignoreResponse()) {
        reportRequest(request);
        Device::current().network().sendAndForget(toHttp(request));
        return;
    }
    _requestQueue.push_back(std::move(request));
    // A size of 1 means that the queue was empty, so nothing else would start this request. When a
    // receiver sends a new request from its callback, its old one is still at the front: the size
    // becomes 2, and checkNextCall starts the new one after the callback returns.
    if (_requestQueue.size() == 1) makeCall();
}

void ServerCommunicationManager::cancelRequest(std::string_view requestPath) {
    cancelMatching([&](const ServerComRequest& request) { return request.requestPath() == requestPath; });
}

void ServerCommunicationManager::cancelRequestFor(const IServerComReceiver& receiver) {
    cancelMatching([&](const ServerComRequest& request) { return request.receiver().get() == &receiver; });
}

void ServerCommunicationManager::cancelMatching(const std::function<bool(const ServerComRequest&)>& matches) {
    if (_requestQueue.empty()) return;
    // During a delivery `_serverLoader` is null, so the front is not cancelled here, and the loop
    // below leaves it out too. Otherwise the checkNextCall that ends the delivery would pop a
    // request that was never sent.
    if (_serverLoader && matches(_requestQueue.front())) {
        closeTransfer();
        _requestQueue.front().receiver()->requestCancelled();
        checkNextCall();
        return;
    }
    // Goes from the back and stops before the front: with A, B, C and D in the queue, it tests D,
    // C and B. An empty queue must not get here, because std::prev would have nothing to step back
    // to.
    for (auto waiting = std::prev(_requestQueue.end()); waiting != _requestQueue.begin(); --waiting) {
        if (matches(*waiting)) {
            _requestQueue.erase(waiting);
            return;
        }
    }
}

bool ServerCommunicationManager::hasRequestFor(const IServerComReceiver& receiver) const {
    return std::ranges::any_of(
        _requestQueue, [&](const ServerComRequest& request) { return request.receiver().get() == &receiver; });
}

void ServerCommunicationManager::enableManualTimeout(int milliseconds) {
    _timeoutTimer.emplace(milliseconds, false);
}

void ServerCommunicationManager::stopTimer() {
    if (_timeoutTimer) _timeoutTimer->stop();
}

void ServerCommunicationManager::makeCall() {
    const ServerComRequest& request = _requestQueue.front();
    reportRequest(request);
    // The receiver hears this before the transfer exists. If it sends another request now, that
    // one is only queued, and push_back on a deque leaves the reference `request` valid.
    request.receiver()->requestLeaves();
    _serverLoader = Device::current().network().send(toHttp(request));
    _listenings.on(*_serverLoader, EventType::COMPLETE, [this] { handleAnswer(); });
    _listenings.on(*_serverLoader, EventType::IO_ERROR, [this](FailureEvent& event) { handleIOError(event); });
    _listenings.on(
        *_serverLoader, EventType::SECURITY_ERROR, [this](FailureEvent& event) { handleSecurityError(event); });
    if (!_timeoutTimer) return;
    // closeTransfer clears the listenings, so the timer needs a new one for each call.
    _listenings.on(*_timeoutTimer, EventType::TIMER, [this] { handleTimeout(); });
    _timeoutTimer->start();
}

void ServerCommunicationManager::handleAnswer() {
    // This is a copy because deliver releases the transfer before the receiver reads the answer.
    const std::string answer = _serverLoader->body();
    reportAnswer("request complete: ", answer);
    deliver([&](IServerComReceiver& receiver) { receiver.responseComplete(answer); });
}

void ServerCommunicationManager::handleIOError(const FailureEvent& failure) {
    // Reports read the path from the front of the queue, so they have to come before deliver,
    // which pops it.
    reportFailure("io error");
    reportAnswer("Response data: ", failure.body);
    deliver([&](IServerComReceiver& receiver) { receiver.responseIOError(failure); });
}

void ServerCommunicationManager::handleSecurityError(const FailureEvent& failure) {
    reportFailure("security error");
    deliver([&](IServerComReceiver& receiver) { receiver.responseSecurityError(failure); });
}

// A timeout reaches the receiver as an IO error that is built here, so receivers need no separate
// callback for it.
void ServerCommunicationManager::handleTimeout() {
    reportFailure("manual io error");
    const FailureEvent failure(
        EventType::IO_ERROR, std::string(ErrorCodes::NO_INTERNET_CONNECTION_MESSAGE),
        ErrorCodes::NO_INTERNET_CONNECTION);
    deliver([&](IServerComReceiver& receiver) { receiver.responseIOError(failure); });
}

// Needs a transfer on the wire. The listenings go first, so that closing cannot come back as an
// outcome, and `_serverLoader` is already null when close runs.
void ServerCommunicationManager::closeTransfer() {
    stopTimer();
    _listenings.clear();
    std::exchange(_serverLoader, nullptr)->close();
}

void ServerCommunicationManager::deliver(const std::function<void(IServerComReceiver&)>& tell) {
    closeTransfer();
    try {
        tell(*_requestQueue.front().receiver());
    } catch (...) {
        // A faulty listener must not stop the queue for the rest of the run.
        checkNextCall();
        throw;
    }
    checkNextCall();
}

void ServerCommunicationManager::checkNextCall() {
    _requestQueue.pop_front();
    if (!_requestQueue.empty()) makeCall();
}

void ServerCommunicationManager::reportRequest(const ServerComRequest& request) const {
    if (!_reportRequests) return;
    warn("\n" + request.requestPath());
    warn(RequestLog::describeForm(request.variables()) + "\n");
}

void ServerCommunicationManager::reportFailure(std::string_view kind) const {
    if (!_reportRequests) return;
    warn("ServerCommunicationManager " + std::string(kind) + " " + _requestQueue.front().requestPath());
}

void ServerCommunicationManager::reportAnswer(std::string_view heading, std::string_view answer) const {
    if (!_reportRequests) return;
    warn(std::string(heading) + RequestLog::maskAnswer(answer, _requestQueue.front()));
}
