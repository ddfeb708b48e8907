#pragma once

#include "drawing/FramePlayer.hpp"
#include "platform/display/BitmapDisplay.hpp"

#include <algorithm>

/// A frame of a clip that lies somewhere on a page.
struct PackedFrame {
    Picture page;
    Rect window; // In pixels.
};

/// Plays frames that lie packed on pages. The frames of each animation are counted from 0.
class SpriteSheetAnimator : public FramePlayer {
public:
    using PackedFrames = std::shared_ptr<const std::vector<PackedFrame>>; // Of all animations, one after the other.
    SpriteSheetAnimator(FrameSpans animations, PackedFrames frames);      // Spans count these from 1.
    std::shared_ptr<SpriteSheetAnimator> clone() const;                   // Starts anew, with the first animation.

    int currentFrame() const { return std::max(0, FramePlayer::currentFrame() - FramePlayer::firstFrame()); }
    int firstFrame() const { return 0; }
    int finalFrame() const { return FramePlayer::finalFrame() - FramePlayer::firstFrame(); }
    void goToFrame(int frame); // Held within the present animation.
    /// Shows one frame of an animation as a still picture; here its first one is 1.
    void setFreezeFrame(BitmapDisplay& display, std::string_view animation, int frame = 1) const;

    /// What shows the frames: the animator itself, or another display that is set instead.
    const std::shared_ptr<BitmapDisplay>& display() const { return _display; }
    void setDisplay(std::shared_ptr<BitmapDisplay> display); // None: itself again.

private:
    void showFrame() override;
    // A single frame only takes it up; any other number counts from its first frame.
    int stepsIntoNewAnimation(int frames) const override { return frames == 1 ? 1 : frames + 1; }
    void show(int frame, BitmapDisplay& display) const;
    PackedFrames _frames;
    std::shared_ptr<BitmapDisplay> _own = std::make_shared<BitmapDisplay>(), _display = _own;
};
