#pragma once

#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"

/// A hint that appears softly when the pointer has rested on something for a third of a second. Taps go through it.
class HoverBox : public BitmapDisplay, public IRedrawable {
public:
    HoverBox();

    const std::string& text() const { return _text; }
    /// The box is resized to fit the text.
    void setText(std::string_view text);
    void show(bool showing);
    /// Call this once per frame.
    void update();
    void redraw() override { setText(std::string(_text)); }

private:
    std::string _text;
    bool _showing = false;
    int _framesWaited = 0;
};
