/*
 * Stretches one shared bitmap of a single pixel into two bars over the margins around the scaled
 * play area. The constructor calls resize() once with the base size, and each later call sets both
 * bars anew.
 */
#include "app/MobileCover.hpp"

#include "base/Numbers.hpp"

#include <algorithm>

MobileCover::MobileCover(int baseWidth, int baseHeight, std::uint32_t rgb)
    : _baseWidth(baseWidth), _baseHeight(baseHeight),
      _leftCover(add<BitmapDisplay>(std::make_shared<Bitmap>(1, 1, 1, 0xFF000000 | rgb))),
      _rightCover(add<BitmapDisplay>(_leftCover.bitmap())) {
    resize(baseWidth, baseHeight);
}

void MobileCover::resize(int width, int height) {
    const double scale = std::min(static_cast<double>(width) / _baseWidth, static_cast<double>(height) / _baseHeight);
    // Compares the two aspect ratios by multiplying crosswise, which needs no division.
    const bool atSides = width * _baseHeight >= height * _baseWidth;
    const auto place = [](BitmapDisplay& bar, double x, double y, double barWidth, double barHeight) {
        bar.setPosition(x, y);
        bar.setWidth(barWidth);
        bar.setHeight(barHeight);
    };
    // Each bar reaches one pixel beyond the window and, when the margin is odd, one pixel into the play area.
    if (atSides) {
        // If the play area takes 800 of 1000 pixels, the bar is (200 + 1) / 2 + 1 = 101 wide.
        const int bar = (width - pixelsCut(_baseWidth * scale) + 1) / 2 + 1;
        place(_leftCover, -1, 0, bar, height);
        place(_rightCover, width - (bar - 1), 0, bar, height);
    } else {
        const int bar = (height - pixelsCut(_baseHeight * scale) + 1) / 2 + 1;
        place(_leftCover, 0, -1, width, bar);
        place(_rightCover, 0, height - (bar - 1), width, bar);
    }
}
