#pragma once

#include "platform/device/Timer.hpp"
#include "platform/display/Stage.hpp"

#include <string>

/// Handles the application's lifecycle. It keeps the device awake, pauses updates and sound in the background, and
/// exits after a long time there.
class MobileAppInitializer {
public:
    /// The game exits after `backgroundTime` milliseconds in the background. With 0 it never does.
    MobileAppInitializer(Stage& stage, int backgroundTime);

    /// The device's unique id, or an empty text when it has none.
    std::string udid() const;

private:
    void handleDeactivate();
    void handleActivate();
    Stage& _stage;
    Timer _exitTimer;
    Listening _deactivate, _activate, _exit;
};
