/*
 * Plays packed frames by pointing a display at a page and at the window of the current frame on
 * it. Every change ends in show(), which sets both. The frames are shared between clones, while
 * each clone has its own display and position.
 */
#include "drawing/spare/SpriteSheetAnimator.hpp"

#include "base/ErrorReporter.hpp"

SpriteSheetAnimator::SpriteSheetAnimator(FrameSpans animations, PackedFrames frames)
    : FramePlayer(std::move(animations)), _frames(std::move(frames)) {
    addChild(_own);
    showFrame();
}

std::shared_ptr<SpriteSheetAnimator> SpriteSheetAnimator::clone() const {
    return std::make_shared<SpriteSheetAnimator>(spans(), _frames);
}

void SpriteSheetAnimator::goToFrame(int frame) {
    // The argument is an offset from the animation's first frame: if that is 6, then 2 leads to
    // frame 8.
    FramePlayer::goToFrame(FramePlayer::firstFrame() + frame);
    showFrame();
}

void SpriteSheetAnimator::setFreezeFrame(BitmapDisplay& display, std::string_view animation, int frame) const {
    const auto found = std::ranges::find(*spans(), animation, &FrameSpan::name);
    if (found == spans()->end())
        ErrorReporter::getInstance().reportError(
            "SpriteSheetAnimator.setFreezeFrame - unable to set animation for unregistered name: "
            + std::string(animation));
    if (frame < 1 || frame > found->last - found->first + 1)
        ErrorReporter::getInstance().reportError(
            "SpriteSheetAnimator.setFreezeFrame - unable to set animation for invalid frame number: "
            + std::to_string(frame));
    // Here frames count from 1 within the animation. For a span from 6 to 8, frame 3 shows 8, and
    // 4 is refused above.
    show(found->first + frame - 1, display);
}

void SpriteSheetAnimator::setDisplay(std::shared_ptr<BitmapDisplay> display) {
    // Empties the built-in display so that no old picture stays on it while another display is
    // used. Passing null returns to the built-in one, which showFrame() fills again.
    _own->setBitmap(nullptr);
    _display = display ? std::move(display) : _own;
    showFrame();
}

void SpriteSheetAnimator::showFrame() {
    show(FramePlayer::currentFrame(), *_display);
}

void SpriteSheetAnimator::show(int frame, BitmapDisplay& display) const {
    const PackedFrame& packed = _frames->at(static_cast<std::size_t>(frame - 1));
    display.setBitmap(packed.page);
    display.setWindow(packed.window);
}
