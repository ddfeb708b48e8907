/*
 * Lays copies of one cached tile picture in a grid from the upper left corner.
 */
#include "widgets/panels/TrianglePatternDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/display/BitmapDisplay.hpp"

void TrianglePatternDisplay::resize(int width, int height) {
    constexpr int TILE = 122; // Its width and height.
    // The old tiles must go first, or a second resize() would pile new ones on them.
    removeChildren();
    const Picture tile = drawOnce(*artLibrary().trianglePattern())[0];
    // An area of 300 by 250 gets two by two tiles, which cover 244 by 244. Below 122 in either
    // direction there are none.
    for (int y = 0; y + TILE <= height; y += TILE)
        for (int x = 0; x + TILE <= width; x += TILE) add<BitmapDisplay>(tile).setPosition(x, y);
}
