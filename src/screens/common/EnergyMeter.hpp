#pragma once

#include "drawing/BitmapNumber.hpp"
#include "drawing/Frames.hpp"
#include "drawing/IRedrawable.hpp"
#include "drawing/VectorBitmapAnimator.hpp"

#include <memory>

/// A glass ball that shows a character's energy as a level and as a number. A full ball glows.
///
/// It is also the clock of regeneration: every five seconds of updates it has the selected character credited with the
/// energy that is due. Its owner listens for EVENT_ENERGY_UPDATE and sets the new value.
class EnergyMeter : public Container, public IRedrawable {
public:
    EnergyMeter(int energy, int maxEnergy);

    int energy() const { return _energy; }
    /// A negative energy shows no digits.
    void setEnergy(int energy);
    int maxEnergy() const { return _maxEnergy; }
    void setMaxEnergy(int maxEnergy);

    /// Call it once a frame.
    void update();
    void redraw() override;

private:
    bool isFull() const { return _energy >= _maxEnergy; }
    void showEnergy();
    void showPictures();
    void showNumber();

    int _energy;
    int _maxEnergy;
    int _updatesSinceCheck = 0;
    Frames _fillFrames;
    Frames _ballFrames;
    VectorBitmapAnimator _animator;
    BitmapDisplay& _fill = add<BitmapDisplay>();
    BitmapDisplay& _ball = add<BitmapDisplay>();
    std::shared_ptr<BitmapNumber> _number;
};
