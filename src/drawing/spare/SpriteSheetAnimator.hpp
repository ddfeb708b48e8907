#pragma once

#include "drawing/animation/FramePlayer.hpp"
#include "platform/display/BitmapDisplay.hpp"

#include <algorithm>

/// A frame of a clip that lies somewhere on a page.
struct PackedFrame {
    Picture page;
    Rect window; // In pixels.
};

/// Plays frames that lie packed on the pages of an AnimationSpriteSheet. The frames of each animation are counted from
/// 0.
///
/// The game does not use it, as it has no such sheets.
class SpriteSheetAnimator : public FramePlayer {
public:
    /// The frames of all animations, in order.
    using PackedFrames = std::shared_ptr<const std::vector<PackedFrame>>;
    /// The spans count the frames from 1.
    SpriteSheetAnimator(FrameSpans animations, PackedFrames frames);
    /// The clone starts from the beginning of the first animation.
    std::shared_ptr<SpriteSheetAnimator> clone() const;

    int currentFrame() const { return std::max(0, FramePlayer::currentFrame() - FramePlayer::firstFrame()); }
    int firstFrame() const { return 0; }
    int finalFrame() const { return FramePlayer::finalFrame() - FramePlayer::firstFrame(); }
    /// The frame is clamped to the current animation.
    void goToFrame(int frame);
    /// Shows one frame of an animation as a still picture; here its first one is 1.
    void setFreezeFrame(BitmapDisplay& display, std::string_view animation, int frame = 1) const;

    /// What shows the frames: the animator itself, or another display that is set instead.
    const std::shared_ptr<BitmapDisplay>& display() const { return _display; }
    /// With null, the animator shows the frames itself again.
    void setDisplay(std::shared_ptr<BitmapDisplay> display);

private:
    void showFrame() override;
    // One frame only goes to the animation's first frame. Any other number is counted from that frame.
    int stepsIntoNewAnimation(int frames) const override { return frames == 1 ? 1 : frames + 1; }
    void show(int frame, BitmapDisplay& display) const;
    PackedFrames _frames;
    std::shared_ptr<BitmapDisplay> _own = std::make_shared<BitmapDisplay>(), _display = _own;
};
