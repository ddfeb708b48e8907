/*
 * Gets all frames of a clip from drawOnce() up front, so that changing the frame merely swaps the
 * bitmap.
 */
#include "drawing/FrameDisplay.hpp"

#include "base/Numbers.hpp"
#include "drawing/SharpArt.hpp"

#include <utility>

FrameDisplay::FrameDisplay(std::shared_ptr<Clip> art, double factor) : _factor(factor) {
    setArt(std::move(art));
}

void FrameDisplay::setArt(std::shared_ptr<Clip> art) {
    _art = std::move(art);
    _frames = drawOnce(*_art, _factor);
    setFrame(0);
}

void FrameDisplay::setFrame(int frame) {
    _frame = frame;
    setBitmap(_frames[frame]);
}

void FrameDisplay::setProgress(double share) {
    // With lastFrame() at 10, a share of 0.5 shows frame 5 and 1 shows frame 10. The share must
    // stay within 0 and 1.
    setFrame(toInt(share * lastFrame()));
}

void FrameDisplay::redraw() {
    _frames = drawOnce(*_art, _factor);
    // The bitmap on display still belongs to the old frames, so the same frame is set again from
    // the new ones.
    setFrame(_frame);
}
