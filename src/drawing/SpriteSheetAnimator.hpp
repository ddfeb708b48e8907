#pragma once

#include "drawing/FramePlayer.hpp"
#include "platform/BitmapDisplay.hpp"

/// A frame of a clip that lies somewhere on a page.
struct PackedFrame {
    Picture page;
    Rect window; // In pixels.
};

/// Plays frames that lie packed on pages. They are counted from 1, through all its animations.
class SpriteSheetAnimator : public FramePlayer {
public:
    using PackedFrames = std::shared_ptr<const std::vector<PackedFrame>>; // That of frame 1 at index 0.
    SpriteSheetAnimator(FrameSpans animations, PackedFrames frames);
    std::shared_ptr<SpriteSheetAnimator> clone() const; // Starts anew, with the first animation.

    void goToFrame(int frame); // Held within the present animation.
    void setFreezeFrame(BitmapDisplay& display, std::string_view animation, int frame = 1) const; // Its first: 1.

    /// What shows the frames: the animator itself, or another display that is set instead.
    const std::shared_ptr<BitmapDisplay>& display() const { return _display; }
    void setDisplay(std::shared_ptr<BitmapDisplay> display); // None: itself again.

private:
    void showFrame() override;
    void show(int frame, BitmapDisplay& display) const;
    PackedFrames _frames;
    std::shared_ptr<BitmapDisplay> _own = std::make_shared<BitmapDisplay>(), _display = _own;
};
