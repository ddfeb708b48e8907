/*
 * Draws animations frame by frame and packs them in rows, from left to right and top to bottom, on
 * pages of one size. copyAnimations() collects a page and window for every frame plus a span for
 * every animation, and stores them in an animator that serves as a model. getAnimator() hands out
 * clones of it, which share this data.
 */
#include "drawing/spare/AnimationSpriteSheet.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "drawing/BitmapDataAssistant.hpp"

#include <algorithm>

AnimationSpriteSheet::AnimationSpriteSheet(int pageWidth, int pageHeight, double density)
    : _pageWidth(pageWidth), _pageHeight(pageHeight), _density(density) {
    addPage();
}

void AnimationSpriteSheet::addPage() {
    _pages.push_back(std::make_shared<Bitmap>(_pageWidth, _pageHeight, _density));
    _nextX = _rowTop = 0;
}

void AnimationSpriteSheet::copyAnimations(
    Clip& clip, const std::string& animatorName, const std::vector<AnimationName>& animations, int frameWidth,
    int frameHeight) {
    const Rect art = clip.ownBounds();
    const int width = frameWidth > 0 ? frameWidth : pixelsCut(art.width * _density);
    const int height = frameHeight > 0 ? frameHeight : pixelsCut(art.height * _density);
    // The canvas is given in units: 90 pixels at density 1.5 make 60 units.
    const DrawOptions options {
        .density = _density, .canvasWidth = width / _density, .canvasHeight = height / _density, .ownPlace = false};

    auto frames = std::make_shared<std::vector<PackedFrame>>();
    auto spans = std::make_shared<std::vector<FrameSpan>>();
    for (const auto& [name, loop] : animations) {
        // Spans count from 1 over all animations. After 5 frames, an animation of 3 gets the span
        // 6 to 8.
        const int first = static_cast<int>(frames->size()) + 1;
        std::vector<Snapshot> looks = BitmapDataAssistant::snapshotFrames(clip, options, {name});
        clip.goToLabel(name);
        // Here the clip stands on the label. With 20 frames and the label at 15, six looks exceed
        // 5 and the last is dropped. A label on the last frame keeps its single look.
        if (std::ssize(looks) > std::max(1, clip.frameCount() - clip.frame()))
            looks.pop_back(); // The clip's last frame only marks the end.
        Picture last;
        for (const Picture& frame : drawAll(looks)) {
            // A frame that looks like the one before it reuses its place on the page, so pauses
            // take no room.
            frames->push_back(last && last->samePixels(*frame) ? frames->back() : pack(*frame));
            last = frame;
        }
        spans->push_back({name, first, static_cast<int>(frames->size()), loop});
    }
    clip.goToFrame(1);
    _animators[animatorName] = std::make_shared<SpriteSheetAnimator>(std::move(spans), std::move(frames));
}

PackedFrame AnimationSpriteSheet::pack(const Bitmap& frame) {
    const int width = frame.pixelWidth();
    const int height = frame.pixelHeight();
    // Starts a new row when the frame does not fit: at 80 on a page 100 wide, a frame of 30 would
    // end at 110. A frame at the left edge stays there even if it is too wide.
    if (_nextX > 0 && _nextX + width > _pageWidth) {
        _nextX = 0;
        _rowTop += _rowHeight;
    }
    const bool isEmpty = _nextX == 0 && _rowTop == 0; // What is higher than a page is cut off.
    // Must come before the copy, because it resets the position to the new page's corner.
    if (_rowTop + height > _pageHeight && !isEmpty) addPage();
    _pages.back()->copy(frame, _nextX, _rowTop);
    const Rect window {
        static_cast<double>(_nextX), static_cast<double>(_rowTop), static_cast<double>(width),
        static_cast<double>(height)};
    _nextX += width;
    _rowHeight = std::max(_rowHeight, height);
    return {_pages.back(), window};
}

std::shared_ptr<SpriteSheetAnimator> AnimationSpriteSheet::getAnimator(std::string_view animatorName) const {
    const auto found = _animators.find(animatorName);
    if (found == _animators.end())
        ErrorReporter::getInstance().reportError(
            "AnimationSpriteSheet.getAnimator - no animator has been made under the name " + std::string(animatorName));
    return found->second->clone();
}
