#include "hud/SilverCounterDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "hud/HudArt.hpp"
#include "hud/Placement.hpp"

namespace {

/// The part of the field in which the digits stand.
constexpr Rect WINDOW {.x = 30, .y = 7, .width = 69};

} // namespace

SilverCounterDisplay::SilverCounterDisplay() {
    setName("silver");
    addArt(*this, BrackleLibraryProxy::getInstance().silverField());
    addDigits(0);
}

void SilverCounterDisplay::redraw() {
    _digits->removeFromParent();
    addDigits(silver());
}

void SilverCounterDisplay::addDigits(int silver) {
    _digits = std::make_shared<BitmapNumber>(BrackleLibraryProxy::getInstance().getBitmapNumberDataColored(1));
    addChild(_digits);
    setSilver(silver);
}

void SilverCounterDisplay::setSilver(int silver) {
    _digits->setNumber(silver);
    _digits->setPosition(WINDOW.x + centerOffset(WINDOW.width, _digits->width()), WINDOW.y);
}
