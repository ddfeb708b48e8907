/*
 * Keeps a bitmap number as its child and rebuilds it when the drawing scale has changed, since
 * bitmaps drawn for one scale would blur at another.
 */
#include "widgets/SharpNumber.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/PlayArea.hpp"
#include "drawing/BitmapNumber.hpp"

namespace {

Frames picturesOf(SharpNumber::Digits digits, double size) {
    if (digits == SharpNumber::Digits::Black) return artLibrary().getBitmapNumberDataBlack(size);
    return artLibrary().getBitmapNumberDataColored(size);
}

} // namespace

SharpNumber::SharpNumber(Digits digits, double size, int minDigits)
    : _digits(digits), _size(size), _minDigits(minDigits) {
    setNumber(0);
}

void SharpNumber::setNumber(int number) {
    // The stored scale starts at 0, so the constructor's call builds the first digits although the
    // number is 0 already.
    const bool isSharp = _drawnScale == drawingScale();
    if (isSharp && number == _number) return;
    if (!isSharp) {
        removeChildren();
        _shown = &add<BitmapNumber>(picturesOf(_digits, _size));
        _shown->setMinDigits(_minDigits);
        _drawnScale = drawingScale();
    }
    _number = number;
    _shown->setNumber(number);
}
