#include "screens/common/ScreenView.hpp"

#include "widgets/Veil.hpp"

namespace {

constexpr double DOUBLE_TAP_MILLISECONDS = 300;

} // namespace

void ScreenView::after(double milliseconds, std::function<void()> action) {
    Timer& timer = *_timers.emplace_back(std::make_unique<Timer>(milliseconds, false));
    listenings.on(timer, EventType::TIMER, std::move(action));
    timer.start();
}

void ScreenView::guardAgainstDoubleTap() {
    Veil& guard = add<Veil>(0);
    after(DOUBLE_TAP_MILLISECONDS, [&guard] { guard.removeFromParent(); });
}

void ScreenView::stop() {
    listenings.clear();
    buttons.setEnabled(false);
    question = nullptr;
    _timers.clear();
    _token = nullptr;
}
