#pragma once

#include "base/Event.hpp"

#include <memory>
#include <string_view>

/// A login with all that follows it: the maps completed and the items used while logged out are sent, then the art of
/// pet and purchases and the shop's catalogue are loaded.
///
/// It sends the four outcomes of a call, so a screen listens with a ServiceCall before each attempt:
///
///     call.listenTo(loginHandler, {.complete = [this] { enter(); }});
///     loginHandler.login(name, password);
///
/// A failure ends the sequence, except one of the completed-maps call: that is reported and "complete" follows later.
/// A sequence goes on to its end when this object is destroyed, so nobody is left half logged in. A new attempt on the
/// same object replaces the one before.
class LoginHandler : public EventSource {
public:
    ~LoginHandler() override;

    void login(std::string_view userName, std::string_view password);
    /// An empty token means that of the last login, in memory or on the device.
    void loginWithSessionToken(std::string_view token = "");
    /// Stops the sequence where it is, and cancels its call. No outcome follows.
    void cancelLogin();

    /// What the running step does, for the player. It is empty until the first login has been accepted.
    std::string_view loadingStatusText() const { return _loadingStatusText; }

private:
    class Sequence;

    std::shared_ptr<Sequence> replaceSequence();

    std::weak_ptr<Sequence> _sequence;
    std::string_view _loadingStatusText;
    /// One object loads the catalogue only once, however many attempts it makes.
    bool _crownShopInventoryLoaded = false;
};
