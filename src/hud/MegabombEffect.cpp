/*
 * Runs a small state machine: Hidden, SlidingIn, In, SlidingOut and back to Hidden. activate() and
 * deactivate() choose the direction, and update() takes the steps and finishes each slide. Both
 * columns of flames share one animator and one distance from the edge, _outside, which also
 * decides when a slide is over.
 */
#include "hud/MegabombEffect.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "base/PlayArea.hpp"
#include "drawing/SharpArt.hpp"
#include "widgets/UiSounds.hpp"

#include <algorithm>
#include <cstdint>

namespace {

constexpr std::uint32_t RED_WASH = 0xFFCD2D02;
constexpr std::uint32_t BLUE_WASH = 0xFF5959FA;
constexpr double WASH_ALPHA = 0.4;
constexpr double WASH_STEP = 0.05;
/// Sliding in, each step leaves this share of the way, less one unit.
constexpr double SLIDE_IN_SHARE = 0.75;
constexpr double SLIDE_OUT_STEP = 5;

} // namespace

MegabombEffect::MegabombEffect()
    : _animator(*artLibrary().megabombFlameLeft(), {{"flame", Loop::Yes}}), _wash(add<BitmapDisplay>()) {
    // Comes first, because the frames drawn here give the height and width that the loop and
    // reset() read.
    redraw();
    setName("flames");
    setPointerMode(PointerMode::None);
    _wash.setScaleX(PLAY_WIDTH);
    _wash.setScaleY(PLAY_HEIGHT);
    // Stacks flames until the height is covered: for a height of 500 and flames 200 high, at 0,
    // 200 and 400. The frame's height must be above zero, or the loop would not end.
    for (double top = 0; top < PLAY_HEIGHT; top += _redFrames[0]->height()) {
        auto& left = add<BitmapDisplay>(_redFrames[0]);
        auto& right = add<BitmapDisplay>(_redFrames[0]);
        left.setY(top);
        right.setY(top);
        // Mirrored about its own x, a right flame reaches leftwards from the edge where
        // setOutside() puts it.
        right.setScaleX(-1);
        _leftFlames.push_back(&left);
        _rightFlames.push_back(&right);
    }
    reset();
}

void MegabombEffect::redraw() {
    _redFrames = drawOnce(*artLibrary().megabombFlameLeft());
    _blueFrames = drawOnce(*artLibrary().instantBombFlameLeft());
    showFlames();
}

void MegabombEffect::activate(Color color) {
    playSound("megabombUse");
    _state = State::SlidingIn;
    _color = color;
    _wash.setBitmap(std::make_shared<Bitmap>(1, 1, 1, color == Color::Red ? RED_WASH : BLUE_WASH));
    showFlames();
    setVisible(true);
}

void MegabombEffect::deactivate() {
    // The check keeps a hidden effect hidden.
    if (active()) _state = State::SlidingOut;
}

void MegabombEffect::reset() {
    _state = State::Hidden;
    _wash.setAlpha(0);
    setOutside(pixelsCut(_redFrames[0]->width()));
    setVisible(false);
}

void MegabombEffect::update(double offset) {
    if (_state == State::Hidden) return;
    _animator.moveNextBy(offset);
    showFlames();
    if (_state == State::SlidingIn) slideIn();
    if (_state == State::SlidingOut) slideOut();
}

void MegabombEffect::slideIn() {
    _wash.setAlpha(std::min(_wash.alpha() + WASH_STEP, WASH_ALPHA));
    // The share alone would only come ever nearer to the edge; the extra unit makes it arrive.
    // From 5 the steps are 2.75, 1.0625 and 0.
    setOutside(std::max(_outside * SLIDE_IN_SHARE - 1, 0.));
    if (_outside > 0) return;
    _state = State::In;
    // Flames that arrive early would otherwise leave the wash too faint: after three steps from
    // nothing it is at 0.15.
    _wash.setAlpha(WASH_ALPHA);
}

void MegabombEffect::slideOut() {
    _wash.setAlpha(std::max(_wash.alpha() - WASH_STEP, 0.));
    setOutside(_outside + SLIDE_OUT_STEP);
    // Flames 42 wide are gone after nine steps, at 45. reset() then brings them back to their
    // starting distance.
    if (_outside >= pixelsCut(_redFrames[0]->width())) reset();
}

void MegabombEffect::setOutside(double units) {
    _outside = units;
    for (BitmapDisplay* flame : _leftFlames) flame->setX(-units);
    for (BitmapDisplay* flame : _rightFlames) flame->setX(PLAY_WIDTH + units);
}

void MegabombEffect::showFlames() {
    // The animator is built from the red art but also indexes the blue frames, so there must be at
    // least as many blue ones.
    const Picture& picture = (_color == Color::Red ? _redFrames : _blueFrames)[_animator.bitmapArrayFrame()];
    for (BitmapDisplay* flame : _leftFlames) flame->setBitmap(picture);
    for (BitmapDisplay* flame : _rightFlames) flame->setBitmap(picture);
}
