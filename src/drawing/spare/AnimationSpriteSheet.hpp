#pragma once

#include "drawing/spare/SpriteSheetAnimator.hpp"

#include <map>

/// Packs the frames of clips side by side on pages, and hands out animators that play them.
///
/// The game does not use it: it plays frames that are bitmaps of their own with a VectorBitmapAnimator.
class AnimationSpriteSheet {
public:
    /// The page size is in pixels.
    AnimationSpriteSheet(int pageWidth, int pageHeight, double density = 1);

    /// Draws these animations and keeps them under a name. Each ends before the clip's next label or last frame. A
    /// frame size above 0 (in pixels) takes the place of the clip's own.
    void copyAnimations(
        Clip& clip, const std::string& animatorName, const std::vector<AnimationName>& animations, int frameWidth = -1,
        int frameHeight = -1);

    bool hasAnimator(std::string_view animatorName) const { return _animators.contains(animatorName); }
    /// Returns a new animator for every call.
    std::shared_ptr<SpriteSheetAnimator> getAnimator(std::string_view animatorName) const;

    Picture getBitmapDataSheet(int page) const { return _pages.at(static_cast<std::size_t>(page)); }
    std::vector<Picture> allBitmapData() const { return {_pages.begin(), _pages.end()}; }

private:
    PackedFrame pack(const Bitmap& frame);
    void addPage();
    int _pageWidth, _pageHeight;
    double _density;
    std::vector<std::shared_ptr<Bitmap>> _pages; // The last page is being filled.
    int _nextX = 0;
    int _rowTop = 0;
    /// The height of the tallest frame so far.
    int _rowHeight = 0;
    std::map<std::string, std::shared_ptr<const SpriteSheetAnimator>, std::less<>> _animators;
};
