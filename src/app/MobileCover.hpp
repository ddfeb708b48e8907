#pragma once

#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"

/// Two bars of one colour that hide what the window shows beyond the play area: at its sides, or above and below it.
/// It stands in the window's corner; its lengths are stage pixels.
class MobileCover : public Container {
public:
    MobileCover(int baseWidth, int baseHeight, std::uint32_t rgb); // The play area's shape.
    void resize(int width, int height);                            // To a window of that size.

private:
    int _baseWidth, _baseHeight;
    BitmapDisplay &_leftCover, &_rightCover; // Or the upper and the lower one.
};
