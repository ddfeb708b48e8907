#pragma once

#include "drawing/FrameRun.hpp"
#include "platform/display/Container.hpp"

/// Plays animations in whole frames and shows each frame itself. Sends ANIMATION_COMPLETE when an animation that does
/// not loop is over, before it shows the frame: a listener that restarts it or changes the animation is followed.
class FramePlayer : public Container, private FrameRun {
public:
    using FrameRun::animation;
    using FrameRun::ANIMATION_COMPLETE;
    using FrameRun::currentFrame, FrameRun::firstFrame, FrameRun::finalFrame;
    void setAnimation(std::string_view name); // Shows with the next step.

    void moveNext();
    void moveNextBy(double frames); // What is left of a frame counts towards the next step.
    void movePrevious();
    void restart();
    void goToEnd();

protected:
    explicit FramePlayer(FrameSpans spans) : FrameRun(std::move(spans)) {}
    using FrameRun::spans, FrameRun::goToFrame;
    virtual void showFrame() = 0;
    /// How many steps moveNextBy() takes for so many whole frames; the first of them takes up a new animation.
    virtual int stepsIntoNewAnimation(int frames) const { return frames; }

private:
    void show(bool isComplete);
    double _remainder = 0;
};
