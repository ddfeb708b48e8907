/*
 * Runs sub-screens one at a time inside a host. activate() clears the active one, listens for the
 * next one's REMOVED event and displays it; that event leads to subScreenLeft(), which activates a
 * follower or makes the host leave.
 */
#include "screens/common/HostScreen.hpp"

#include "base/PlayArea.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"

#include <stdexcept>
#include <utility>

void HostScreen::pause(bool pause, std::string_view init) {
    const std::shared_ptr<FadingScreen> active = _active;
    FadingScreen::pause(pause, init);
    // A host may have chosen another sub-screen as it resumed. That one was never paused.
    if (active && active == _active) active->pause(pause, init);
}

void HostScreen::clear() {
    // The active sub-screen is cleared first, while the host still has the view that the
    // sub-screen may use.
    dismissSubScreen();
    FadingScreen::clear();
    _subScreens.clear();
}

void HostScreen::resize(int pixelWidth, int pixelHeight) {
    FadingScreen::resize(pixelWidth, pixelHeight);
    if (_active) _active->resize(pixelWidth, pixelHeight);
}

std::string HostScreen::subStateName() const {
    return _active ? _active->stateName() : "";
}

void HostScreen::activate(std::string_view name, std::string_view init, bool quick) {
    const auto found = _subScreens.find(name);
    // The name is checked before anything is dismissed, so an unknown one leaves the active
    // sub-screen in place.
    if (found == _subScreens.end()) throw std::logic_error(_stateName + " has no sub-screen " + std::string(name));
    const std::shared_ptr<FadingScreen> next = found->second;
    dismissSubScreen();
    _active = next;
    _handOver = next->on(GameStateEvent::REMOVED, [this](const GameStateEvent& event) {
        _handOver.end();
        // A sub-screen that has left must not be cleared again when subScreenLeft() activates the
        // next one.
        _active = nullptr;
        subScreenLeft(event);
    });
    // This comes last, because a sub-screen may leave while it is being built, and the listener
    // must already be there.
    next->display(init, quick);
}

void HostScreen::dismissSubScreen() {
    _handOver.end();
    if (const auto active = std::exchange(_active, nullptr)) active->clear();
}

void HostScreen::subScreenLeft(const GameStateEvent& handOver) {
    if (hasSubScreen(handOver.nextState) && !isLeaving()) {
        activate(handOver.nextState, handOver.initState, handOver.quickDisplay);
    } else {
        leaveFor(handOver.nextState, handOver.initState);
    }
}

void HostScreen::step(double offset) {
    // The local pointer keeps the sub-screen alive if its own update replaces _active.
    if (const std::shared_ptr<FadingScreen> active = _active) active->update(offset);
}

void HostScreen::handOver(const std::string& name, const std::string& init, bool quick) {
    // Between two full screens nothing is shown, so this is when the cache can follow a new window size.
    BitmapCacheManager::getInstance().checkScale(drawingScale());
    FadingScreen::handOver(name, init, quick);
}
