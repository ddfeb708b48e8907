/*
 * Redraws the ring and its name as one bitmap after each change of text or colour.
 */
#include "widgets/TextRing.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharpArt.hpp"
#include "settings/Look.hpp"

TextRing::TextRing() : _format {.font = std::string(PROJECT_FONT), .size = 22} {
    // The class is named because a virtual call in a constructor does not reach a subclass.
    TextRing::redraw();
}

void TextRing::setText(std::string_view text) {
    _text = text;
    redraw();
}

void TextRing::setTextColor(std::uint32_t rgb) {
    _format.rgb = rgb;
    redraw();
}

void TextRing::redraw() {
    BrackleLibraryProxy& library = artLibrary();
    setBitmap(drawLabel({library.nameRingEnd(), library.nameRingMiddle(), library.nameRingEnd(), 13}, _text, _format));
}
