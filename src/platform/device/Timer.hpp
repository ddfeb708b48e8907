#pragma once

#include "base/Event.hpp"

namespace EventType {
inline constexpr EventKind<Event> TIMER {"timer"};
} // namespace EventType

/// Sends "timer" once or every so many milliseconds, between frames. It goes on in the background; after a sleep it
/// tells of one period, not of all that were missed. Its listener may stop, restart or drop it.
class Timer : public EventSource {
public:
    explicit Timer(double periodMilliseconds, bool repeats = true);
    ~Timer() override;

    void start(); // Goes on after a stop; the period begins anew.
    void stop();
    void reset() { stop(); }
    bool running() const { return _running; }
    double period() const { return _period; }
    void setPeriod(double milliseconds); // From the next start or tick on.

    // For the main loop only.
    static void tellAllDue();
    static double nextDue(); // In run time; infinite when none is running.

private:
    double _period, _due = 0;
    bool _repeats, _running = false;
};
