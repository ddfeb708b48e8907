#pragma once

#include "drawing/FrameDisplay.hpp"
#include "drawing/animation/SharpMover.hpp"
#include "drawing/animation/VectorBitmapAnimator.hpp"

/// The gauge of the super attack. It shows the charge that it is told, and announces when that is complete.
class Megabomb : public Container {
public:
    Megabomb();

    /// Moves on by so many frames. The charge goes from 0 to 1.
    void update(double offset, double charge);
    /// Whether it is full.
    bool available() const { return _charge >= 1; }
    /// Whether a tap hits the gauge or its callout. The point is in the units of the parent.
    bool checkClicked(Point point) const;
    /// What the callout covers, in the units of the parent. It is empty while there is none to be seen.
    Rect calloutArea() const;
    /// Shows it empty, without the callout.
    void reset();

    /// Puts a callout under the gauge, which grows once the gauge is full and fades after 20 seconds.
    void activateCalloutText();
    void deactivateCalloutText();

    /// The icon alone, without the callout and the burst of light.
    Rect ownBounds() const override { return _icon.ownBounds(); }

private:
    void showFrames();
    void becomeFull();
    void updateCallout(double offset);
    void updateBurst(double offset);

    VectorBitmapAnimator _iconAnimator;
    SharpMover& _callout;
    FrameDisplay& _fill;
    FrameDisplay& _icon;
    SharpMover& _ring;
    SharpMover& _star;

    /// The charge that is shown, from 0 to 1.
    double _charge = 0;
    double _burstFrames = 0;
    int _calloutUpdates = 0;
    Listening _appeared;
};
