#include "hud/PowerUpCooldownTimer.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/SharedArt.hpp"
#include "hud/Placement.hpp"
#include "settings/ProjectSettings.hpp"

#include <iterator>
#include <utility>

namespace {

constexpr double SWEEP_SIZE = 1.94;
/// How far the sweep reaches beyond the ring.
constexpr double SWEEP_MARGIN = 2;
/// The scale in each frame after the cooldown.
constexpr double POP_OUT_SCALES[] {1.15, 1.2, 1, 0.7, 0.4, 0.15};

} // namespace

PowerUpCooldownTimer::PowerUpCooldownTimer(int seconds, std::function<void()> onComplete)
    : _cooldownTime(seconds * ProjectSettings::defaultFrameRate()), _onComplete(std::move(onComplete)),
      _dial(add<Container>()), _back(addArt(_dial, artLibrary().powerUpCooldownBack())),
      _sweep(_dial.add<FrameDisplay>(artLibrary().castingCircleTimer(), SWEEP_SIZE)) {
    BitmapDisplay& ring = addArt(_dial, artLibrary().powerUpCooldownRing());
    centerIn(ring, areaOf(_back));
    const Rect swept = widened(areaOf(ring), SWEEP_MARGIN, SWEEP_MARGIN);
    _sweep.setPosition(swept.x, swept.y);
    _sweep.setWidth(swept.width);
    _sweep.setHeight(swept.height);
    setName("cooldown");
    deactivate();
}

void PowerUpCooldownTimer::activate() {
    _counter = 0;
    show(0, 1);
    setVisible(true);
}

void PowerUpCooldownTimer::update(double offset) {
    if (!isRunning()) return;
    _counter += offset;
    const int framesAfter = toInt(_counter) - _cooldownTime;
    if (framesAfter < 0) {
        show(_counter / _cooldownTime, 1);
    } else if (framesAfter < std::ssize(POP_OUT_SCALES)) {
        show(0, POP_OUT_SCALES[framesAfter]);
    } else {
        deactivate();
        _onComplete();
    }
}

void PowerUpCooldownTimer::show(double sweep, double scale) {
    _sweep.setProgress(sweep);
    _dial.setScale(scale);
    centerIn(_dial, ownBounds());
}
