#pragma once

#include "drawing/FrameDisplay.hpp"
#include "platform/display/Container.hpp"

#include <functional>

/// A dark veil over a power-up, which is swept away clockwise during the cooldown. Its ring then pops out. It can be
/// seen only while it runs.
class PowerUpCooldownTimer : public Container {
public:
    /// The callback is called when the timer has popped out.
    PowerUpCooldownTimer(int seconds, std::function<void()> onComplete);

    /// Starts counting from 0.
    void activate();
    /// True from activate() until it has popped out.
    bool isRunning() const { return visible(); }
    void update(double offset);

    /// The veil at rest, also while it pops out.
    Rect ownBounds() const override { return _veil.ownBounds(); }

private:
    void show(double progress, double scale);

    int _cooldownTime; // Frames.
    std::function<void()> _onComplete;
    Container& _dial;
    FrameDisplay& _veil;
    /// The frames that have gone by since activate().
    double _counter = 0;
};
