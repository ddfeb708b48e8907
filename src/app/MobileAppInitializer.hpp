#pragma once

#include "platform/device/Timer.hpp"
#include "platform/display/Stage.hpp"

#include <string>

/// The game's life on the device: it keeps the device awake, stands still and silent in the background and ends after a
/// long time there.
class MobileAppInitializer {
public:
    MobileAppInitializer(Stage& stage, int backgroundTime); // Milliseconds; 0: it never ends by itself.

    std::string udid() const; // Of the device, or "" when it tells none.

private:
    void handleDeactivate();
    void handleActivate();
    Stage& _stage;
    Timer _exitTimer;
    Listening _deactivate, _activate, _exit;
};
