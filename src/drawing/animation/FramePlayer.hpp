#pragma once

#include "drawing/animation/FrameRun.hpp"
#include "platform/display/Container.hpp"

/// Plays animations in whole frames and shows each frame itself. Sends ANIMATION_COMPLETE when an animation that does
/// not loop is over, before it shows the frame: a listener that restarts it or changes the animation is followed.
class FramePlayer : public Container, private FrameRun {
public:
    using FrameRun::animation;
    using FrameRun::ANIMATION_COMPLETE;
    using FrameRun::currentFrame, FrameRun::firstFrame, FrameRun::finalFrame;
    /// The new animation shows with the next step.
    void setAnimation(std::string_view name);

    void moveNext();
    /// A fraction of a frame is carried over to the next call.
    void moveNextBy(double frames);
    void movePrevious();
    void restart();
    void goToEnd();

protected:
    explicit FramePlayer(FrameSpans spans) : FrameRun(std::move(spans)) {}
    using FrameRun::spans, FrameRun::goToFrame;
    virtual void showFrame() = 0;
    /// Returns how many steps moveNextBy() takes for this many whole frames when the animation is new. The first step
    /// only goes to its first frame.
    virtual int stepsIntoNewAnimation(int frames) const { return frames; }

private:
    void show(bool isComplete);
    double _remainder = 0;
};
