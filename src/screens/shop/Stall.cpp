/*
 * Animates the stall with a coarse bitmap while a sharp one is built up strip by strip, and swaps
 * the sharp one in at the last frame of the growth. Both grow and shrink drive the same mover,
 * forwards and back. A redraw starts a new sharp bitmap at the present drawing scale and finishes
 * it in one go.
 */
#include "screens/shop/Stall.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"

#include <utility>

namespace {

constexpr double COARSE_DENSITY = 0.6;
constexpr int STRIP_COUNT = 9;

} // namespace

Stall::Stall()
    : _art(artLibrary().storeBackground()),
      _mover(add<VectorBitmapMatchMover>(
          *artLibrary().dialogueBoxBackLarge(), "displayGraphic", DrawOptions {},
          std::vector<AnimationName> {{"appear"}}, draw(*_art, {.density = COARSE_DENSITY}))) {
    _mover.moveNext(); // The first step only takes up the animation.
    beginSharpPicture();
}

bool Stall::grow(double offset) {
    _mover.moveNextBy(offset);
    const bool isOpen = _mover.currentFrame() == _mover.finalFrame();
    // Rows that are still missing are all drawn in this frame, so that a result of true also means
    // a sharp picture.
    if (_sharpPicture && isOpen) {
        finishSharpPicture();
    } else if (_sharpPicture) {
        drawStrip();
    }
    return isOpen;
}

bool Stall::shrink() {
    _mover.movePrevious();
    return _mover.currentFrame() <= 1;
}

void Stall::redraw() {
    beginSharpPicture();
    finishSharpPicture();
}

void Stall::beginSharpPicture() {
    const double density = drawingScale();
    _sharpPicture =
        std::make_shared<Bitmap>(pixelsUp(_art->width() * density), pixelsUp(_art->height() * density), density);
    _rowsDrawn = 0;
}

void Stall::drawStrip() {
    const double density = _sharpPicture->density();
    // The extra row makes up for the rounding down, so nine strips cover the whole height: 1000
    // pixels give 112 rows, and 9 * 112 = 1008.
    const int rows = _sharpPicture->pixelHeight() / STRIP_COUNT + 1;
    // Lifts the art by the rows already drawn, so that the next strip falls on the top of the
    // small canvas. After 112 rows at density 2, y is -56.
    _art->setY(-_rowsDrawn / density);
    const Picture strip =
        draw(*_art, {.density = density, .canvasWidth = _sharpPicture->width(), .canvasHeight = rows / density});
    _sharpPicture->copy(*strip, 0, _rowsDrawn);
    _rowsDrawn += rows;
}

void Stall::finishSharpPicture() {
    while (_rowsDrawn < _sharpPicture->pixelHeight()) drawStrip();
    _mover.setBitmapData(std::exchange(_sharpPicture, nullptr));
}
