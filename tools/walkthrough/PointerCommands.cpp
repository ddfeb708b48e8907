/*
 * Turns lines about the mouse and the fingers into presses, moves and releases on the device's
 * pointers. Lines that name an object first wait with aimAt() until it can be tapped; lines with
 * numbers go through placeOf() and act at once. After each change a frame passes, so that the
 * application sees the steps of a gesture one by one. A press line leaves the contact down for the
 * move and release lines after it.
 */
#include "walkthrough/Command.hpp"
#include "walkthrough/Player.hpp"

#include <algorithm>
#include <stdexcept>

namespace {

constexpr Pointers::Contact FINGER = WalkthroughPlayer::FINGER;
constexpr Pointers::Contact SECOND_FINGER = WalkthroughPlayer::SECOND_FINGER;
constexpr int STROKE_FRAMES = 6;         // As quick as a thumb.
constexpr double DOUBLE_TAP_PAUSE = 0.1; // Seconds.

// `first` is the index of the x, with the y right behind it. A swipe reads its start from 0 and
// its end from 2.
Point placeOf(WalkthroughPlayer& player, const WalkthroughStep& step, std::size_t first = 0) {
    return player.toStage({step.numbers[first], step.numbers[first + 1]});
}

/// Calls `move` in each frame of a stroke, with the share of the way that is done.
void stroke(WalkthroughPlayer& player, const std::function<void(double share)>& move) {
    // The frame comes before the move, so the press is seen at its starting place. The shares run
    // from 1/6 to 1, and the caller releases right after the last move.
    for (int frame = 1; frame <= STROKE_FRAMES; ++frame) {
        player.passFrame();
        move(static_cast<double>(frame) / STROKE_FRAMES);
    }
}

void tapPlace(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.tap(placeOf(player, step));
}

void tapName(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.tap(player.aimAt(step.words[0]));
}

void doubleTap(WalkthroughPlayer& player, const WalkthroughStep& step) {
    const Point middle = player.aimAt(step.words[0]);
    player.tap(middle);
    player.passSeconds(step.numbers.empty() ? DOUBLE_TAP_PAUSE : step.numbers[0]);
    // Taps the same place without aiming again, because aiming waits for the object to be at rest
    // and would stretch the pause. The object may have moved by now.
    player.tap(middle);
}

void tapWithTwoFingers(WalkthroughPlayer& player, const WalkthroughStep& step) {
    // Both are aimed at before either finger goes down, since aiming can let frames pass. The two
    // presses then fall into the same frame.
    const Point first = player.aimAt(step.words[0]);
    const Point second = player.aimAt(step.words[1]);
    Pointers& pointers = player.device().pointers();
    pointers.press(FINGER, first);
    pointers.press(SECOND_FINGER, second);
    player.passFrame();
    pointers.release(FINGER, first);
    pointers.release(SECOND_FINGER, second);
    player.passFrame();
}

void press(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.device().pointers().press(player.contact(), placeOf(player, step));
    player.passFrame();
}

void move(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.device().pointers().move(player.contact(), placeOf(player, step));
    player.passFrame();
}

// Moves the mouse even when the walkthrough plays on a touch screen, as a finger cannot hover.
void hover(WalkthroughPlayer& player, const WalkthroughStep& step) {
    const Point middle = player.aimAt(step.words[0]);
    player.device().pointers().move(Pointers::MOUSE, middle);
    player.passFrame();
}

void release(WalkthroughPlayer& player, const WalkthroughStep&) {
    // The line names no place, so the contact is released where the stage has its pointer.
    player.device().pointers().release(player.contact(), player.device().stage().pointer());
    player.passFrame();
}

void swipe(WalkthroughPlayer& player, const WalkthroughStep& step) {
    Pointers& pointers = player.device().pointers();
    const Point from = placeOf(player, step);
    const Point to = placeOf(player, step, 2);
    pointers.press(FINGER, from);
    stroke(player, [&](double share) {
        pointers.move(FINGER, {from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share});
    });
    pointers.release(FINGER, to);
    player.passFrame();
}

void pinch(WalkthroughPlayer& player, const WalkthroughStep& step) {
    const double factor = step.numbers[2];
    // A factor of 0 would divide by zero below, and a negative one would make the fingers cross.
    if (factor <= 0) throw std::runtime_error("a pinch needs a factor above 0");
    Pointers& pointers = player.device().pointers();
    const Point middle = placeOf(player, step);
    const double smallestGap = player.device().stage().pixelWidth() / 16.;
    // The narrower end of the pinch gets the smallest gap. On a stage 1600 pixels wide that gap is
    // 100: a factor of 2 goes from 100 to 200, a factor of 0.5 from 200 to 100.
    const double firstGap = smallestGap / std::min(factor, 1.);
    const auto left = [&](double share) {
        return Point {middle.x - firstGap * (1 + (factor - 1) * share) / 2, middle.y};
    };
    // Mirrors the left finger, so the middle of the pinch stays in place.
    const auto right = [&](double share) { return Point {2 * middle.x - left(share).x, middle.y}; };

    pointers.press(FINGER, left(0));
    pointers.press(SECOND_FINGER, right(0));
    stroke(player, [&](double share) {
        pointers.move(FINGER, left(share));
        pointers.move(SECOND_FINGER, right(share));
    });
    pointers.release(SECOND_FINGER, right(1));
    pointers.release(FINGER, left(1));
    player.passFrame();
}

// Throws once the application runs. From then on contact() is a finger, so the tap, press, move
// and release lines use that instead of the mouse.
void useTouchScreen(WalkthroughPlayer& player, const WalkthroughStep&) {
    player.setup().touchScreen = true;
}

} // namespace

WalkthroughCommands pointerCommands() {
    return {
        {"touch", useTouchScreen, WalkthroughCommand::Kind::Setup},
        {"tap W", tapName},
        {"tap N N", tapPlace},
        {"tap W and W", tapWithTwoFingers},
        {"double-tap W", doubleTap},
        {"double-tap W N", doubleTap},
        {"press N N", press},
        {"move N N", move},
        {"move to W", hover},
        {"release", release},
        {"swipe N N N N", swipe},
        {"pinch N N N", pinch},
    };
}
