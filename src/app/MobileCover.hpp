#pragma once

#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"

/// Two bars of one colour that hide what the window shows beyond the play area: at its sides, or above and below it.
/// It stands in the window's corner; its lengths are stage pixels.
class MobileCover : public Container {
public:
    /// The base size gives the play area's aspect ratio.
    MobileCover(int baseWidth, int baseHeight, std::uint32_t rgb);
    /// Fits the bars to a window of this size.
    void resize(int width, int height);

private:
    int _baseWidth, _baseHeight;
    /// In a tall window, these are the upper and the lower bar.
    BitmapDisplay &_leftCover, &_rightCover;
};
