#pragma once

#include "screens/common/OverlayScreen.hpp"

#include <string>
#include <string_view>

/// With this init text the login keeps the stored user name and offers no sign-up.
inline constexpr std::string_view LOGIN_LOCKED = "locked";

/// The overlay in which the player logs in or signs up. Afterwards it asks for a character and a pet, where the
/// player has not chosen them yet, or goes back.
class Login : public OverlayScreen {
public:
    Login();

    void handleGameSessionExpired(int, const std::string&) override {}

private:
    struct View;

    void build(std::string_view init) override;
    void opened() override;
    void step(double offset) override;
    void leaving() override;
    void leaveForErrorScreen() override;
    void closeTapped() override { leaveFor(CLOSE_OVERLAY); }

    void showForm(const std::string& message);
    void leaveLoggedIn();
    void leaveUnreachable();
};
