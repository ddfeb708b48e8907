/*
 * Shows a button as two stacked bitmaps, the lit one above the resting one, and animates only the
 * opacity of the upper. update() moves that opacity towards 100 or 0 percent, depending on
 * isLit(). New art and changes of the active state both end in showState(), which picks the
 * resting picture or its grey copy.
 */
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"

#include "base/Numbers.hpp"
#include "drawing/SaturationControl.hpp"
#include "platform/painting/Draw.hpp"
#include "widgets/buttons/BrackleBitmapButtonBase.hpp"
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"

#include <algorithm>

SimpleCustomBitmapButton::SimpleCustomBitmapButton(const ICustomBitmapButtonBase& art) {
    addChild(_offDisplay);
    addChild(_overDisplay);
    setNewDisplay(art);
    displayOffState();
}

SimpleCustomBitmapButton::SimpleCustomBitmapButton(std::string_view id, double width, double height) {
    setName(id);
    addChild(_offDisplay);
    addChild(_overDisplay);
    // The lambda keeps its own copy of the descriptor, so redraw() needs no second lookup.
    _drawArt = [this, descriptor = ButtonDescriptorLibrary::getInstance().getButtonDescriptor(id), width, height] {
        showArt(BrackleBitmapButtonBase(descriptor, width, height));
    };
    _drawArt();
    displayOffState();
}

void SimpleCustomBitmapButton::redraw() {
    if (_drawArt) _drawArt();
}

void SimpleCustomBitmapButton::setNewDisplay(const ICustomBitmapButtonBase& art) {
    // From here on redraw() does nothing, so it cannot bring back the art of the id.
    _drawArt = nullptr;
    showArt(art);
}

void SimpleCustomBitmapButton::showArt(const ICustomBitmapButtonBase& art) {
    _offData = art.offState();
    // The grey copy belongs to the old art, and showState() draws a new one only when this is
    // null.
    _disabledData = nullptr;
    _overDisplay->setBitmap(art.overState());
    setArtSize(art.width(), art.height());
    showState();
}

void SimpleCustomBitmapButton::setActive(bool active) {
    IButton::setActive(active);
    showState();
}

void SimpleCustomBitmapButton::showState() {
    if (!active() && !_disabledData) {
        BitmapDisplay grey(_offData);
        grey.setFilter(SaturationControl(0).filter());
        _disabledData = draw(grey, {.density = _offData->density()});
    }
    _offDisplay->setBitmap(active() ? _offData : _disabledData);
}

void SimpleCustomBitmapButton::update(double offset) {
    if (isLit()) {
        // At the rate 0.25 and an offset of 1, 0 becomes 26. The added 1 lets the fade finish:
        // from 99, a quarter of the rest is too little to reach 100.
        fadeTo(toInt(_fader + (100 - _fader) * _fadeRate * offset) + 1);
    } else {
        // A late frame fades faster. An early frame never brightens the button, and an offset of 0 darkens it at once.
        const double left = offset > 0 ? std::min((1 - _fadeRate) / offset, 1.) : 0;
        // With the same rate and offset, 100 becomes 74. The subtracted 1 brings the last percent
        // down to 0, and fadeTo() clamps anything below.
        fadeTo(toInt(_fader * left) - 1);
    }
}

void SimpleCustomBitmapButton::fadeTo(int percent) {
    _fader = std::clamp(percent, 0, 100);
    _overDisplay->setAlpha(_fader / 100.);
}
