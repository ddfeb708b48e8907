/*
 * Counts a cooldown in frames and shows it as a veil with a ring. Visibility doubles as the
 * running flag, so updates do nothing until activate() has reset the counter and shown the timer.
 * Updates first move the veil's progress from 0 to 1, then step through a short table of scales,
 * and at last hide the timer and call the callback.
 */
#include "hud/PowerUpCooldownTimer.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/SharedArt.hpp"
#include "hud/Placement.hpp"
#include "settings/ProjectSettings.hpp"

#include <iterator>
#include <utility>

namespace {

/// The scale in each frame after the cooldown.
constexpr double POP_OUT_SCALES[] {1.15, 1.2, 1, 0.7, 0.4, 0.15};

} // namespace

PowerUpCooldownTimer::PowerUpCooldownTimer(int seconds, std::function<void()> onComplete)
    : _cooldownTime(seconds * ProjectSettings::defaultFrameRate()), _onComplete(std::move(onComplete)),
      _dial(add<Container>()), _veil(_dial.add<FrameDisplay>(artLibrary().powerUpCooldownBack())) {
    centerIn(addArt(_dial, artLibrary().powerUpCooldownRing()), areaOf(_veil));
    setName("cooldown");
    setVisible(false);
}

void PowerUpCooldownTimer::activate() {
    _counter = 0;
    show(0, 1);
    setVisible(true);
}

void PowerUpCooldownTimer::update(double offset) {
    if (!isRunning()) return;
    _counter += offset;
    // With a cooldown of 240 frames, a counter of 240 gives 0 and the scale 1.15, 245 gives 5 and
    // the scale 0.15, and 246 ends the timer. An offset above 1 can skip scales.
    const int framesAfter = toInt(_counter) - _cooldownTime;
    if (framesAfter < 0) {
        show(_counter / _cooldownTime, 1);
    } else if (framesAfter < std::ssize(POP_OUT_SCALES)) {
        show(1, POP_OUT_SCALES[framesAfter]);
    } else {
        // The timer is hidden before the callback runs, so the callback finds it stopped and could
        // activate it again without that being undone.
        setVisible(false);
        _onComplete();
    }
}

void PowerUpCooldownTimer::show(double progress, double scale) {
    _veil.setProgress(progress);
    _dial.setScale(scale);
    // A new scale changes the size of the dial but not its corner, so it has to be centred again
    // each time.
    centerIn(_dial, ownBounds());
}
