/*
 * Moves one balloon through an endless round: it rises and sways, bursts when tapped, and starts
 * again from below the screen. The visibility of the burst is the state that update() goes by, so
 * start() and pop() switch the three pictures together. Motion scales with the offset, while the
 * string and the burst advance one frame an update.
 */
#include "screens/rewards/training/LevelUpBalloon.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/PlayArea.hpp"
#include "platform/device/Device.hpp"
#include "widgets/UiSounds.hpp"

#include <cmath>
#include <iterator>
#include <string_view>
#include <utility>

namespace {

constexpr std::string_view COLORS[] {"blue", "green", "red", "yellow"};
constexpr Point STRING_PLACE {13, 38};
constexpr Point BURST_PLACE {-12, -11};
/// Balloons start in a band of this width along their side of the screen.
constexpr double BAND_WIDTH = 0.4 * PLAY_WIDTH;
constexpr double BASE_RISE = -3;
constexpr double RISE_VARIATION = 2;
constexpr double BASE_SWAY_RATE = 0.05;
constexpr double SWAY_RATE_VARIATION = 0.025;
constexpr double SWAY_RANGE = 50;

} // namespace

LevelUpBalloon::LevelUpBalloon(Side side)
    : _side(side), _string(add<FrameDisplay>(artLibrary().balloonString())),
      _balloon(add<FrameDisplay>(artLibrary().getBalloon(COLORS[0]))),
      _burst(add<FrameDisplay>(artLibrary().balloonExplode())), _taps(on(EventType::CLICK, [this] { pop(); })) {
    setName("balloon");
    setPointerMode(PointerMode::OneTarget);
    setTakesEveryTap(true);
    _string.setPosition(STRING_PLACE.x, STRING_PLACE.y);
    _burst.setPosition(BURST_PLACE.x, BURST_PLACE.y);
    start();
}

void LevelUpBalloon::start() {
    Random& random = Device::current().random();
    const std::string_view color = COLORS[random.below(static_cast<int>(std::size(COLORS)))];
    // This replaces the first colour, which the constructor uses only to have some art to begin
    // with.
    _balloon.setArt(artLibrary().getBalloon(color));

    const double bandStart = _side == Side::Left ? 0 : PLAY_WIDTH - BAND_WIDTH;
    _centerX = std::trunc(bandStart + BAND_WIDTH * random.next());
    // The start lies up to one more screen height below the edge, so balloons that start together
    // do not appear together.
    setPosition(_centerX, std::trunc(PLAY_HEIGHT + PLAY_HEIGHT * random.next()));
    // Truncation leaves whole speeds: a random 0.9 gives -2.7, cut to -2, and so a rise of -4.
    _riseRate = std::trunc(BASE_RISE * random.next()) - RISE_VARIATION;
    _swayRate = BASE_SWAY_RATE * random.next() + SWAY_RATE_VARIATION;

    _string.setFrame(0);
    _string.setVisible(true);
    _balloon.setVisible(true);
    // Hiding the burst is what makes isRising() true again.
    _burst.setVisible(false);
}

void LevelUpBalloon::update(double offset) {
    if (isRising()) {
        rise(offset);
    } else {
        stepBurst();
    }
}

void LevelUpBalloon::rise(double offset) {
    _swayPhase += _swayRate * offset;
    setPosition(_centerX + std::sin(_swayPhase) * SWAY_RANGE, y() + _riseRate * offset);
    // The string hangs lowest, so the balloon starts again only when the string's end has passed
    // the top edge.
    if (y() < -(STRING_PLACE.y + _string.height())) start();
    _string.setFrame(_string.isAtLastFrame() ? 0 : _string.frame() + 1);
}

// A call during the burst shows it again from its first frame.
void LevelUpBalloon::pop() {
    _string.setVisible(false);
    _balloon.setVisible(false);
    _burst.setVisible(true);
    _burst.setFrame(0);
    _hasJustPopped = true;
    playSound("pop");
}

void LevelUpBalloon::stepBurst() {
    if (std::exchange(_hasJustPopped, false)) return;
    if (_burst.isAtLastFrame()) {
        start();
    } else {
        _burst.setFrame(_burst.frame() + 1);
    }
}
