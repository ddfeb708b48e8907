/*
 * Draws a field and centres the silver count in a fixed window on it.
 */
#include "hud/SilverCounterDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"
#include "hud/Placement.hpp"

namespace {

/// The part of the field in which the digits stand.
constexpr Rect WINDOW {.x = 30, .y = 7, .width = 69};

} // namespace

SilverCounterDisplay::SilverCounterDisplay() {
    setName("silver");
    addArt(*this, artLibrary().silverField());
    _digits = &add<SharpNumber>(SharpNumber::Digits::Colored);
    setSilver(0);
}

void SilverCounterDisplay::setSilver(int silver) {
    _digits->setNumber(silver);
    // The width is that of the number just set, so the digits are centred again at each change: a
    // number 29 wide starts at 30 + 20 = 50.
    _digits->setPosition(WINDOW.x + centerOffset(WINDOW.width, _digits->width()), WINDOW.y);
}
