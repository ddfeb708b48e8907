/*
 * Turns the events of a request into a single handler call. listenTo() sets up four listeners, and
 * whichever fires first drops them all through forget() before its handler runs. The three
 * failures share handleFailure(), where errorOf() brings both event types into the one form that
 * the fallback and the error screen take.
 */
#include "service/ServiceCall.hpp"

#include "service/transport/ServerCommunicationManager.hpp"
#include "settings/ErrorCodes.hpp"

#include <string>

namespace {

ServiceError errorOf(const ServerComErrorEvent& refusal) {
    return refusal.errorToShow();
}

ServiceError errorOf(const FailureEvent& failure) {
    if (failure.type == EventType::SECURITY_ERROR.name)
        return {ErrorCodes::SECURITY, std::string(ErrorCodes::SECURITY_MESSAGE)};
    return {ErrorCodes::SERVER_CONNECTION, std::string(ErrorCodes::SERVER_CONNECTION_MESSAGE)};
}

} // namespace

// The handlers live in the listeners, which the event system keeps until they have returned. So a handler may replace
// the call or destroy this object.
void ServiceCall::listenTo(EventSource& source, CallOutcomes outcomes) {
    // This also resets _receiver, which is why receiver() sets it only after listenTo() has
    // returned.
    forget();
    _waiting = true;
    _listenings.on(
        source, ServerComEvent::COMPLETE, [this, handler = std::move(outcomes.complete)](ServerComEvent& event) {
            // It has to come before the handler. If the handler starts the next call, a later
            // forget() would wipe out the new listeners.
            forget();
            if (handler) handler(event);
        });
    handleFailure(source, ServerComErrorEvent::RESPONSE_COMPLETE_ERROR, std::move(outcomes.refused), outcomes.failed);
    handleFailure(source, EventType::IO_ERROR, std::move(outcomes.ioError), outcomes.failed);
    handleFailure(source, EventType::SECURITY_ERROR, std::move(outcomes.securityError), outcomes.failed);
}

template <class E>
void ServiceCall::handleFailure(
    EventSource& source, EventKind<E> kind, OutcomeHandler<E> handler, OutcomeHandler<ServiceError> fallback) {
    _listenings.on(source, kind, [this, handler = std::move(handler), fallback = std::move(fallback)](E& event) {
        forget();
        if (handler) {
            handler(event);
        } else if (fallback) {
            fallback(errorOf(event));
        } else {
            showError(errorOf(event));
        }
    });
}

void ServiceCall::forget() {
    _listenings.clear();
    _receiver.reset();
    _waiting = false;
}

void ServiceCall::cancel() {
    // The receiver is locked first, because forget() resets the weak pointer and the request could
    // then no longer be named.
    const std::shared_ptr<IServerComReceiver> receiver = _receiver.lock();
    forget();
    if (receiver) ServerCommunicationManager::getInstance().cancelRequestFor(*receiver);
}

void ServiceCall::showError(const ServerComErrorEvent& refusal) const {
    showError(refusal.errorToShow());
}

void ServiceCall::showError(const ServiceError& error) const {
    // A copy is called, because leaving the screen destroys this object.
    if (const ErrorScreen errorScreen = _errorScreen) errorScreen(error.code, error.message);
}
