/*
 * Holds the drawn frames of a piece of art and shows one of them as a bitmap.
 */
#include "screens/rewards/training/FrameDisplay.hpp"

#include "drawing/SharpArt.hpp"

#include <utility>

FrameDisplay::FrameDisplay(std::shared_ptr<Clip> art) {
    setArt(std::move(art));
}

void FrameDisplay::setArt(std::shared_ptr<Clip> art) {
    _art = std::move(art);
    _frames = drawOnce(*_art);
    setFrame(0);
}

void FrameDisplay::setFrame(int frame) {
    _frame = frame;
    setBitmap(_frames[frame]);
}

// Keeps the current frame number, where setArt() would return to 0.
void FrameDisplay::redraw() {
    _frames = drawOnce(*_art);
    setFrame(_frame);
}
