#pragma once

#include "base/PlayArea.hpp"
#include "drawing/ArtDisplay.hpp"

#include <memory>

/// A heading over the map that fades in, stays for three seconds and fades out. It centres itself, and taps go through
/// it.
class FadingTitle : public ArtDisplay {
public:
    static constexpr double USUAL_TOP = 0.3 * PLAY_HEIGHT;

    /// It begins to fade in with the first update.
    explicit FadingTitle(std::shared_ptr<const DisplayObject> art);

    /// Moves on by one frame, whatever the frame's length.
    void update();
    /// Fades in from where it is, and stays for the whole three seconds again.
    void show();
    /// Fades out from where it is.
    void fadeOut() { _updatesToStay = 0; }
    /// Vanishes at once.
    void dismiss();
    /// Takes another height, at which it has to fade in anew.
    void moveTo(double top);

private:
    /// It counts down while the title is fully shown. At 0 the title fades out.
    int _updatesToStay = 0;
};
