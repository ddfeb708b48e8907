#pragma once

#include <sys/types.h>

/// An invisible X11 display, for programs that need one. It sets the variable DISPLAY.
class VirtualScreen {
public:
    explicit VirtualScreen(int width = 1280, int height = 960);
    ~VirtualScreen();
    VirtualScreen(const VirtualScreen&) = delete;
    VirtualScreen& operator=(const VirtualScreen&) = delete;

    /// False when this machine has no Xvfb.
    bool isRunning() const { return _running; }

private:
    pid_t _server;
    bool _running = false;
};
