#pragma once

#include <sys/types.h>

/// An X11 display that nobody sees, for programs that insist on one. DISPLAY names it.
class VirtualScreen {
public:
    explicit VirtualScreen(int width = 1280, int height = 960);
    ~VirtualScreen();
    VirtualScreen(const VirtualScreen&) = delete;
    VirtualScreen& operator=(const VirtualScreen&) = delete;

    bool isRunning() const { return _running; } // Else there is no Xvfb on this machine.

private:
    pid_t _server;
    bool _running = false;
};
