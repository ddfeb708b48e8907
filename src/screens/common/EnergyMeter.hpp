#pragma once

#include "drawing/FrameDisplay.hpp"
#include "drawing/animation/VectorBitmapAnimator.hpp"
#include "widgets/SharpNumber.hpp"

/// A glass ball that shows a character's energy as a level and as a number. A full ball glows.
///
/// It is also the clock of regeneration: every five seconds of updates it has the selected character credited with the
/// energy that is due. Its owner listens for EVENT_ENERGY_UPDATE and sets the new value.
class EnergyMeter : public Container {
public:
    EnergyMeter(int energy, int maxEnergy);

    int energy() const { return _energy; }
    /// A negative energy shows no digits.
    void setEnergy(int energy);
    int maxEnergy() const { return _maxEnergy; }
    void setMaxEnergy(int maxEnergy);

    /// Call it once a frame.
    void update();

private:
    bool isFull() const { return _energy >= _maxEnergy; }
    void showEnergy();
    void showPictures();
    void showNumber();

    int _energy;
    int _maxEnergy;
    int _updatesSinceCheck = 0;
    VectorBitmapAnimator _animator;
    FrameDisplay& _fill;
    FrameDisplay& _ball;
    SharpNumber& _number = add<SharpNumber>(SharpNumber::Digits::Colored);
};
