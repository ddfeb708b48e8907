/*
 * Draws a text into a framed box and fades that box in and out through its alpha. show() only
 * records what is wanted; update() does the waiting and fading, one step a call.
 */
#include "widgets/panels/HoverBox.hpp"

#include "drawing/SharpArt.hpp"
#include "platform/display/Shape.hpp"
#include "settings/Look.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>

HoverBox::HoverBox() {
    setPointerMode(PointerMode::None);
    setVisible(false);
    setAlpha(0);
}

void HoverBox::setText(std::string_view text) {
    _text = text;
    const auto words =
        std::make_shared<TextField>(TextFormat {.font = std::string(PROJECT_FONT), .size = 16, .align = Align::Center});
    words->setAutoSize(true);
    words->setText(text);
    words->setPosition(6, 2);
    Container box;
    auto& frame = box.add<Shape>();
    // The text starts at (6, 2), so twice these margins are added. The white rectangle lies 2
    // units inside the coloured one, which leaves the frame.
    const double width = words->width() + 12;
    const double height = words->height() + 4;
    frame.addRectangle({0, 0, width, height}, Paint::flat(0x447480), 10, 10);
    frame.addRectangle({2, 2, width - 4, height - 4}, Paint::flat(0xFFFFFF), 8, 8);
    box.addChild(words);
    setBitmap(drawSharp(box));
}

void HoverBox::show(bool showing) {
    // The wait starts anew only when the box has vanished. If it is wanted again while still
    // fading out, it brightens at once, and repeated calls with true do not prolong the wait.
    if (showing && !_showing && !visible()) _framesWaited = 0;
    _showing = showing;
}

void HoverBox::update() {
    constexpr int DELAY = ProjectSettings::defaultFrameRate() / 3;
    if (!_showing) {
        // Fading out takes about 20 updates from full alpha, fading in about 10.
        setAlpha(std::max(alpha() - 0.05, 0.));
        setVisible(alpha() > 0);
    } else if (_framesWaited < DELAY) {
        ++_framesWaited;
    } else {
        setVisible(true);
        setAlpha(std::min(alpha() + 0.1, 1.));
    }
}
