#pragma once

#include "base/Event.hpp"

namespace EventType {
inline constexpr EventKind<Event> TIMER {"timer"};
} // namespace EventType

/// Sends TIMER once or repeatedly, between frames. It keeps running in the background. After a sleep it fires once, not
/// once for each missed period. A listener may stop, restart or destroy it.
class Timer : public EventSource {
public:
    explicit Timer(double periodMilliseconds, bool repeats = true);
    ~Timer() override;

    /// Starts a full period, also when the timer is running already.
    void start();
    void stop();
    void reset() { stop(); }
    bool running() const { return _running; }
    double period() const { return _period; }
    /// Takes effect with the next start or tick.
    void setPeriod(double milliseconds);

    // For the main loop only.
    static void fireAllDue();
    /// The run time at which the next timer fires, or infinity when none is running.
    static double nextDue();

private:
    double _period, _due = 0;
    bool _repeats, _running = false;
};
