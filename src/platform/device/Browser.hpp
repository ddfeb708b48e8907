#pragma once

#include "platform/device/Timer.hpp"

#include <functional>
#include <string>
#include <sys/types.h>

/// Opens addresses in the player's browser, through the program that the desktop has for that.
class Browser {
public:
    using Outcome = std::function<void(bool isOpen)>;

    /// Calls back once, with false when no browser could be started. That is often known only after a moment. The next
    /// address ends the wait, and then this one counts as opened.
    void open(const std::string& address, Outcome outcome);

private:
    void look();
    void finish(bool isOpen);

    /// The desktop's program. It is 0 once the outcome is known.
    pid_t _opener = 0;
    double _start = 0;
    Outcome _outcome;
    Timer _timer {100};
    Listening _looking = _timer.on(EventType::TIMER, [this] { look(); });
};
