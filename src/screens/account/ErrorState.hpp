#pragma once

#include "screens/common/OverlayScreen.hpp"

#include <string>
#include <string_view>

/// Shows the error that ErrorTracker holds, with a way to the title and, where it makes sense, another try.
///
/// Some errors log the player out as soon as the panel is open (see judgeError). The init text may name an overlay,
/// which CHECK AGAIN then opens in place of going back.
class ErrorState : public OverlayScreen {
public:
    ErrorState();

    /// One error is enough: the end of the session is reported again to the next screen.
    void handleGameSessionExpired(int, const std::string&) override {}

private:
    struct View;

    void build(std::string_view init) override;
    void opened() override;
};
