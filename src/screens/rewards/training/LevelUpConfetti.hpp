#pragma once

#include "drawing/FrameDisplay.hpp"
#include "drawing/animation/VectorBitmapAnimator.hpp"

/// A handful of confetti that bursts, falls and fades within six seconds. It is hidden until its first update.
class LevelUpConfetti : public FrameDisplay {
public:
    LevelUpConfetti();

    void update(double offset);

private:
    VectorBitmapAnimator _animator;
    Listening _burstEnd;
    int _age = 0; // Updates.
};
