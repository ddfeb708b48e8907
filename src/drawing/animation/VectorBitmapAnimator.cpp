/*
 * Passes each step on to FrameRun and sends ANIMATION_COMPLETE once the step reports true; clones
 * are built from the same spans.
 */
#include "drawing/animation/VectorBitmapAnimator.hpp"

std::shared_ptr<VectorBitmapAnimator> VectorBitmapAnimator::clone() const {
    return std::make_shared<VectorBitmapAnimator>(spans());
}

void VectorBitmapAnimator::moveNextBy(double frames) {
    if (stepForward(frames)) send(ANIMATION_COMPLETE);
}

void VectorBitmapAnimator::movePreviousBy(double frames) {
    if (stepBack(frames)) send(ANIMATION_COMPLETE);
}
