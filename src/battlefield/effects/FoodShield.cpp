#include "battlefield/effects/FoodShield.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "battlefield/Common.hpp"
#include "widgets/NumberCounterDisplay.hpp"

#include <algorithm>

using namespace Field;

namespace {

// Times are in frames.
constexpr double SECOND = ProjectSettings::defaultFrameRate();
constexpr double BLINKING = 5 * SECOND;
constexpr double COUNTDOWN = 3 * SECOND;
constexpr double FIRST_SHOWN = 30;
constexpr double SHOWN_LESS_EACH_BLINK = 5;
constexpr double HIDDEN = 3;

constexpr double COVER_TOP = -63;
/// From the top of the digit to the lower edge of the cover.
constexpr double DIGIT_LIFT = 35;

struct Blink {
    int finished = 0;
    bool isShown = true;
};

Blink blinkAfter(double frames) {
    Blink blink;
    for (double shown = FIRST_SHOWN; frames >= shown; shown = std::max(shown - SHOWN_LESS_EACH_BLINK, HIDDEN)) {
        frames -= shown + HIDDEN;
        if (frames < 0) return {blink.finished, false};
        ++blink.finished;
    }
    return blink;
}

} // namespace

FoodShield::FoodShield(SheetStore& sheets, PlaySound playSound)
    : _playSound(std::move(playSound)), _cover(add<Sprite>(sheets.get(artLibrary().foodBowlShield()))) {
    setName("shield");
    _cover.standOn(HALF_TILE, COVER_TOP + _cover.height());
    reset();
}

void FoodShield::update(double framesLeft, double step) {
    if (framesLeft <= 0) {
        if (visible()) _playSound("shieldDeactivates");
        reset();
        return;
    }
    if (!visible()) _playSound("shieldActivates");
    setVisible(true);
    _cover.showOnce("activate", _age);
    _age += step;
    blink(framesLeft);
    if (framesLeft < COUNTDOWN) countDown(framesLeft, step);
}

void FoodShield::reset() {
    setVisible(false);
    _age = 0;
    _blinks = 0;
    if (_digit) removeChild(*_digit);
    _digit = nullptr;
}

int FoodShield::countdown() const {
    return _digit ? _digit->displayNumber() : 0;
}

void FoodShield::blink(double framesLeft) {
    const Blink now = blinkAfter(BLINKING - framesLeft);
    _cover.setVisible(now.isShown);
    if (now.finished > _blinks) _playSound("shieldCountdown");
    _blinks = now.finished;
}

void FoodShield::countDown(double framesLeft, double step) {
    const int seconds = toInt(framesLeft / SECOND + 1);
    if (seconds != countdown()) {
        // Each digit is made anew, at the density that the window has now.
        if (_digit) removeChild(*_digit);
        _digit = &add<NumberCounterDisplay>();
        _digit->showNumber(seconds);
        _digit->setPosition(HALF_TILE - _digit->displayWidth() / 2., COVER_TOP + _cover.height() - DIGIT_LIFT);
    }
    _digit->update(step);
}
