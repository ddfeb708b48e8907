/*
 * Draws a clip into one picture and finds its named children there again.
 */
#include "drawing/spare/SpriteSheet.hpp"

#include "drawing/SampleClip.hpp"

#include <gtest/gtest.h>

TEST(SpriteSheetTest, KnowsWhereEachChildLies) {
    const auto clip = sampleClip(10.05, 20.1, 1, {}, {.width = 4, .height = 3, .poses = {{.x = 2, .y = 5}}});
    const SpriteSheet sheet(*clip, 2);
    // An excess of 0.05 is dropped, but 0.1 takes another pixel.
    EXPECT_EQ(SpriteSheet(*clip).bitmapData()->pixelWidth(), 10);
    EXPECT_EQ(SpriteSheet(*clip).bitmapData()->pixelHeight(), 21);
    // Regions are in pixels: density 2 doubles the place and the size.
    EXPECT_EQ(sheet.getDrawRegion("block"), Rect(4, 10, 8, 6));
    EXPECT_EQ(sheet.bitmapData()->pixel(4, 10), 0xFFFF0000);
    EXPECT_THROW(sheet.getDrawRegion("nobody"), std::logic_error);
    EXPECT_THROW(SpriteSheet(*clip, 1, {"nobody"}), std::logic_error);
}
