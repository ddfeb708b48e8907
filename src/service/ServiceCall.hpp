#pragma once

#include "base/Event.hpp"
#include "service/transport/IServerComReceiver.hpp"
#include "service/transport/ServerComEvent.hpp"

#include <concepts>
#include <functional>
#include <memory>
#include <string_view>
#include <utility>

/// An optional callback that takes the details of an outcome, or nothing.
template <class Details> class OutcomeHandler {
public:
    OutcomeHandler() = default;
    template <std::invocable<const Details&> Callback>
    OutcomeHandler(Callback callback) : _callback(std::move(callback)) {}
    template <std::invocable<> Callback>
    OutcomeHandler(Callback callback)
        : _callback([callback = std::move(callback)](const Details&) mutable { callback(); }) {}

    explicit operator bool() const { return _callback != nullptr; }
    void operator()(const Details& details) const { _callback(details); }

private:
    std::function<void(const Details&)> _callback;
};

/// What to do when a call ends. Every handler may be left out. A failure without a handler of its own goes to `failed`,
/// and without that to the error screen.
struct CallOutcomes {
    OutcomeHandler<ServerComEvent> complete {};
    OutcomeHandler<ServerComErrorEvent> refused {};
    OutcomeHandler<FailureEvent> ioError {};
    OutcomeHandler<FailureEvent> securityError {};
    /// Gets what the error screen would show: 5000 or 5100 for a failure in transport, else `errorToShow()`.
    OutcomeHandler<ServiceError> failed {};
};

/// Waits for the outcome of one call at a time. Make it a member of the screen's view: once it is destroyed, no
/// handler is called. The request itself goes on, and its answer still reaches the player's data.
///
///     ServiceCall call {screen.errorScreen()};
///
///     BrackleRequester::makeBuyEnergyCall(price, saleId, call.receiver<BuyEnergyReceiver>({
///         .complete = [this] { showNewEnergy(); },
///         .refused = [this](const ServerComErrorEvent& refusal) { explain(refusal); },
///     }));
///
/// At most one handler runs for a call. It may start the next call or destroy this object. In test mode it runs before
/// the function that made the call returns, so show the waiting state first.
class ServiceCall {
public:
    using ErrorScreen = std::function<void(int code, std::string_view message)>;

    /// Without a way to the error screen, a failure that has no handler only ends the waiting.
    explicit ServiceCall(ErrorScreen errorScreen = nullptr) : _errorScreen(std::move(errorScreen)) {}
    ServiceCall(const ServiceCall&) = delete;
    ServiceCall& operator=(const ServiceCall&) = delete;

    /// Makes a receiver and waits for its outcome, in place of any earlier call. Pass the result to BrackleRequester.
    template <std::derived_from<EventSource> Receiver> std::shared_ptr<Receiver> receiver(CallOutcomes outcomes) {
        auto made = std::make_shared<Receiver>();
        listenTo(*made, std::move(outcomes));
        _receiver = made;
        return made;
    }

    /// Waits for the next outcome of a LoginHandler or the CrownShopManager, in place of any earlier call.
    void listenTo(EventSource& source, CallOutcomes outcomes);

    /// Whether a handler is still to be called.
    bool isWaiting() const { return _waiting; }
    /// Stops waiting. The request goes on.
    void forget();
    /// Stops waiting and cancels the request of the awaited receiver(). The service may have carried it out already.
    void cancel();

    /// Leads to the error screen. It is for a `refused` handler that deals with some codes only.
    void showError(const ServerComErrorEvent& refusal) const;

private:
    template <class E>
    void handleFailure(
        EventSource& source, EventKind<E> kind, OutcomeHandler<E> handler, OutcomeHandler<ServiceError> fallback);
    void showError(const ServiceError& error) const;

    ErrorScreen _errorScreen;
    Listenings _listenings;
    /// The awaited receiver. It is null while something else is listened to.
    std::weak_ptr<IServerComReceiver> _receiver;
    bool _waiting = false;
};
