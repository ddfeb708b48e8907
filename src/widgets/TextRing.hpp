#pragma once

#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/text/TextField.hpp"

/// A name in a golden ring, whose width follows the text. Centre it again after every change.
class TextRing : public BitmapDisplay, public IRedrawable {
public:
    TextRing();

    const std::string& text() const { return _text; }
    void setText(std::string_view text);
    std::uint32_t textColor() const { return _format.rgb; }
    void setTextColor(std::uint32_t rgb);
    void redraw() override;

private:
    std::string _text;
    TextFormat _format;
};
