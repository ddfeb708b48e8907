#pragma once

#include "drawing/FrameDisplay.hpp"
#include "platform/display/Container.hpp"

/// A balloon that rises from below the screen and sways. A tap pops it. Once it has popped or left the screen, it
/// starts again with another colour, place and speed.
class LevelUpBalloon : public Container {
public:
    enum class Side { Left, Right };

    explicit LevelUpBalloon(Side side);

    void update(double offset);
    void pop();
    bool isRising() const { return !_burst.visible(); }

private:
    void start();
    void rise(double offset);
    void stepBurst();

    const Side _side;
    FrameDisplay& _string;
    FrameDisplay& _balloon;
    FrameDisplay& _burst;
    Listening _taps;
    double _centerX = 0;
    double _riseRate = 0; // Units a frame; negative is upwards.
    double _swayRate = 0; // Radians a frame.
    double _swayPhase = 0;
    /// The burst's first frame shows from the tap until the second update after it.
    bool _hasJustPopped = false;
};
