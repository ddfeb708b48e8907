/*
 * Keeps a list of the running timers, from which the main loop learns when the next one is due and
 * fires those whose time has come. Only start() and stop() change the list, and the destructor
 * calls stop(), so that no destroyed timer stays in it.
 */
#include "platform/device/Timer.hpp"

#include "base/ErrorTrap.hpp"
#include "platform/device/Device.hpp"

#include <algorithm>
#include <limits>

namespace {

std::vector<Timer*>& runningTimers() {
    // This is never destroyed, because some timers belong to single instances.
    static auto& timers = *new std::vector<Timer*>;
    return timers;
}

double now() {
    return Device::current().clock().runTime();
}

} // namespace

Timer::Timer(double periodMilliseconds, bool repeats) : _period(periodMilliseconds), _repeats(repeats) {}

Timer::~Timer() {
    stop();
}

void Timer::start() {
    if (!_running) runningTimers().push_back(this);
    _running = true;
    _due = now() + _period;
}

void Timer::stop() {
    if (_running) std::erase(runningTimers(), this);
    _running = false;
}

void Timer::setPeriod(double milliseconds) {
    _period = milliseconds;
}

void Timer::fireAllDue() {
    const double time = now();
    // The loop walks through a copy, because listeners may change the list.
    auto due = runningTimers();
    std::erase_if(due, [&](const Timer* timer) { return timer->_due > time; });
    std::ranges::stable_sort(due, {}, &Timer::_due);
    for (Timer* timer : due) {
        // An earlier listener may have stopped, restarted or destroyed this timer.
        if (std::ranges::find(runningTimers(), timer) == runningTimers().end() || timer->_due > time) continue;
        if (!timer->_repeats) timer->stop();
        // This is settled before the listener runs, as it may destroy the timer. With a due time
        // of 100 and a period of 50, firing at 110 gives 150, which keeps the rhythm; firing at
        // 320 gives 370.
        timer->_due += timer->_period;
        if (timer->_due <= time) timer->_due = time + timer->_period; // What was missed is not made up for.
        ErrorTrap::run(EventType::TIMER.name, [&] { timer->send(EventType::TIMER); });
    }
}

double Timer::nextDue() {
    double next = std::numeric_limits<double>::infinity();
    for (const Timer* timer : runningTimers()) next = std::min(next, timer->_due);
    return next;
}
