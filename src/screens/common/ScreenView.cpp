/*
 * Runs delayed actions for a view, and cuts off its pending callbacks when it stops.
 */
#include "screens/common/ScreenView.hpp"

void ScreenView::after(double milliseconds, std::function<void()> action) {
    Timer& timer = *_timers.emplace_back(std::make_unique<Timer>(milliseconds, false));
    listenings.on(timer, EventType::TIMER, std::move(action));
    timer.start();
}

void ScreenView::stop() {
    listenings.clear();
    buttons.setEnabled(false);
    question = nullptr;
    _timers.clear();
    // Wrapped callbacks hold this token only weakly, so dropping it silences them.
    _token = nullptr;
}
