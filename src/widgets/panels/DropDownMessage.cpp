/*
 * Draws a text as a banner picture and moves it by its y between -height(), just out of sight, and
 * 0. activate() starts or renews the showing, and update() does the sliding and the counting.
 */
#include "widgets/panels/DropDownMessage.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharpArt.hpp"
#include "settings/Look.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>

DropDownMessage::DropDownMessage() {
    setPointerMode(PointerMode::None);
}

void DropDownMessage::activate(std::string_view text) {
    // This must be asked before drawBanner() sets a bitmap. Only a first banner is put above the
    // edge, and only after drawing, when its height is known; a later one goes on from its present
    // y.
    const bool isNew = !bitmap();
    _text = text;
    drawBanner();
    if (isNew) setY(-height());
    _active = true;
    _framesShown = 0;
}

void DropDownMessage::redraw() {
    if (bitmap()) drawBanner();
}

void DropDownMessage::drawBanner() {
    BrackleLibraryProxy& library = artLibrary();
    const auto edge = library.dropDownMessageEdge();
    const LabelArt art {
        .left = edge,
        .middle = library.dropDownMessageFill(),
        .right = library.dropDownMessageEdge(),
        .margin = edge->width(),
        .lift = 3,
    };
    // The text may hold a name of any length.
    TextField words({.font = std::string(PROJECT_FONT), .size = 22}, _text);
    // This field only measures: shrinkToFit() adjusts its letters to the room between the two
    // edges, and drawLabel() takes over the resulting format.
    words.setAutoSize(true);
    shrinkToFit(words, PLAY_WIDTH - 2 * art.margin, edge->height());
    setBitmap(drawLabel(art, _text, words.formatAt(0)));
    setX((ProjectSettings::defaultWidth() - width()) / 2);
}

void DropDownMessage::update(double offset) {
    constexpr double SPEED = 5; // Units a frame.
    constexpr int DURATION = 5 * ProjectSettings::defaultFrameRate();
    if (!_active) return setY(std::max(y() - SPEED * offset, -height()));
    setY(std::min(y() + SPEED * offset, 0.));
    // The time on the way down does not count. A banner 40 high needs 8 frames for it at an offset
    // of 1.
    if (y() < 0) return;
    _framesShown += offset;
    _active = _framesShown < DURATION;
}
