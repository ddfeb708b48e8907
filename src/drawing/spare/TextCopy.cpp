#include "drawing/spare/TextCopy.hpp"

#include "platform/painting/Draw.hpp"

TextCopy::TextCopy(double density) : _density(density) {
    setPointerMode(PointerMode::None);
}

TextCopy::TextCopy(const TextField& field, double density) : TextCopy(density) {
    copyText(field);
}

void TextCopy::copyText(const TextField& field) {
    setBitmap(draw(
        field, {.density = _density, .factorX = field.scaleX(), .factorY = field.scaleY(), .size = PixelSize::Cut}));
}
