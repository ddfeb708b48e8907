#include "base/Clock.hpp"

#include <chrono>
#include <ctime>

double RealClock::runTime() const {
#ifdef CLOCK_BOOTTIME // The steady clock of the standard library stands still while the machine sleeps.
    timespec now {};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
#else
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
#endif
}

double RealClock::wallTime() const {
    return std::chrono::duration<double, std::milli>(std::chrono::system_clock::now().time_since_epoch()).count();
}
