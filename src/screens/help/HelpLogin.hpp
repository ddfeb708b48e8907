#pragma once

#include "screens/common/OverlayScreen.hpp"

/// Shows in six pictures what a login is good for, and offers to sign up in the device's browser.
class HelpLogin : public OverlayScreen {
public:
    HelpLogin();

    /// Does nothing: this overlay opens only while nobody is logged in.
    void handleGameSessionExpired(int, const std::string&) override {}

private:
    void build(std::string_view init) override;
    void signUp();
};
