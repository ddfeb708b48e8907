#pragma once

#include "base/Event.hpp"
#include "drawing/animation/FrameRun.hpp"

/// Tells which frame of a drawn clip to show. Sends ANIMATION_COMPLETE when an animation that does not loop is over.
///
///     VectorBitmapAnimator animator(*clip, {{"idle_left", Loop::Yes}, {"attack_left", Loop::No}});
///     ...
///     animator.moveNextBy(offset); // Once a frame; see FrameRun for the rules.
///     display.setBitmap(frames[animator.bitmapArrayFrame()]);
///
/// The clip is only read, and only here. Whoever shows many copies of one piece of art gives each a clone.
class VectorBitmapAnimator : public EventSource, private FrameRun {
public:
    VectorBitmapAnimator(const Clip& clip, const std::vector<AnimationName>& animations)
        : VectorBitmapAnimator(readSpans(clip, animations)) {}
    explicit VectorBitmapAnimator(FrameSpans spans) : FrameRun(std::move(spans)) {}
    /// The clone starts from the beginning of the first animation.
    std::shared_ptr<VectorBitmapAnimator> clone() const;

    using FrameRun::animation, FrameRun::setAnimation;
    using FrameRun::ANIMATION_COMPLETE;
    using FrameRun::currentFrame, FrameRun::firstFrame, FrameRun::finalFrame;
    using FrameRun::restart, FrameRun::goToEnd, FrameRun::loopAnimation;
    int bitmapArrayFrame() const { return currentFrame() - 1; }

    // The event is the last thing that a step does: its listener may restart or change the animation.
    void moveNext() { moveNextBy(1); }
    void moveNextBy(double frames);
    void movePrevious() { movePreviousBy(1); }
    void movePreviousBy(double frames);
};
