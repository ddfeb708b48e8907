/*
 * Plays a burst of confetti once, then loops its fall while the picture sinks and fades. Age
 * counts updates, not offsets, and starts with the first update, so the owner chooses the moment
 * of the throw by when it begins to call update().
 */
#include "screens/rewards/training/LevelUpConfetti.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>

namespace {

constexpr int LIFE = 6 * ProjectSettings::defaultFrameRate();
constexpr int UNFADED_TIME = 2 * ProjectSettings::defaultFrameRate();
constexpr double FADE_TIME = LIFE - UNFADED_TIME;
constexpr double FALL_SPEED = 2; // Units an update.

} // namespace

LevelUpConfetti::LevelUpConfetti()
    : FrameDisplay(artLibrary().confetti()), _animator(art(), {{"appear"}, {"fall", Loop::Yes}}),
      _burstEnd(_animator.on(FrameRun::ANIMATION_COMPLETE, [this] { _animator.setAnimation("fall"); })) {
    setName("confetti");
    setPointerMode(PointerMode::None);
    setVisible(false);
}

void LevelUpConfetti::update(double offset) {
    setVisible(_age < LIFE);
    if (!visible()) return;
    ++_age;
    // The quotient stays above 1 during the first two seconds' worth of updates and is capped
    // there. After four seconds' worth, 2 / 4 leaves an alpha of 0.5.
    setAlpha(std::min((LIFE - _age) / FADE_TIME, 1.));
    _animator.moveNextBy(offset);
    setFrame(_animator.bitmapArrayFrame());
    if (_animator.animation() == "fall") setY(y() + FALL_SPEED);
}
