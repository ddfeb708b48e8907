/*
 * Checks how vector art and text are turned into bitmaps: size in whole pixels, scale, margins,
 * and animations as lists of frames. Most tests draw a sample clip with known edges and then look
 * at single pixels on both sides of an edge. Drawing must leave its source as it was, with the
 * same scale and at the same frame.
 */
#include "drawing/BitmapDataAssistant.hpp"

#include "drawing/SampleClip.hpp"
#include "drawing/spare/TextCopy.hpp"
#include "drawing/spare/VectorBitmapDataHarvester.hpp"
#include "drawing/spare/VectorCopy.hpp"

#include <gtest/gtest.h>

using namespace BitmapDataAssistant;

constexpr std::uint32_t RED = 0xFFFF0000;

TEST(BitmapDataAssistantTest, DrawsArtWithItsSizePlaceAndMargins) {
    // A width of 12.3 shows how part of a pixel is treated: one way of drawing rounds up to 13,
    // the other down to 12.
    const auto art = sampleClip(12.3, 12, 1, {}, {.width = 12.3, .height = 12});
    EXPECT_EQ(getBitmapData(*art)->pixelWidth(), 13);
    EXPECT_EQ(getBitmapData(*art)->pixel(12, 11), RED) << "Stretched to the last whole pixel";
    EXPECT_EQ(VectorBitmapDataHarvester(*art).allBitmapData()[0]->pixelWidth(), 12) << "Cut";

    const Picture large = getBitmapData(*art, {.density = 2, .factor = 2});
    // 12.3 * 2 * 2 is 49.2, so 50 pixels. Width is in units, pixels over density: 25.
    EXPECT_EQ(large->pixelWidth(), 50);
    EXPECT_EQ(large->width(), 25);
    EXPECT_EQ(getScaledBitmapData(*art, 10, 0.5)->pixelWidth(), 123);

    const Picture padded = getBitmapData(*art, {.canvasWidth = 20, .canvasHeight = 5});
    EXPECT_EQ(Point(padded->pixelWidth(), padded->pixelHeight()), Point(20, 5));
    EXPECT_EQ(padded->pixel(14, 4), 0U) << "A canvas never stretches";

    // The copy keeps its 13 by 12 size whatever the position and scale. With the art starting at
    // 5, 5 the crop leaves 13 - 5 = 8 by 12 - 5 = 7.
    art->setPosition(5, 5);
    art->setScale(3);
    VectorCopy copy(*art);
    EXPECT_EQ(copy.bitmap()->pixel(4, 8), 0U);
    EXPECT_EQ(copy.bitmap()->pixel(5, 5), RED);
    EXPECT_EQ(Point(copy.width(), copy.height()), Point(13, 12));
    copy.cropTransparentPixels();
    EXPECT_EQ(Point(copy.width(), copy.height()), Point(8, 7));
    EXPECT_EQ(art->scaleX(), 3) << "The art stays as it was";
}

TEST(BitmapDataAssistantTest, DrawsFramesThatLookAlikeOnce) {
    // The third and fourth poses are equal, so those two frames must share one picture.
    const std::vector<Pose> poses {{.x = 0}, {.x = 1}, {.x = 2}, {.x = 2}, {.x = 4}, {.x = 5}, {.x = 6}, {.x = 7}};
    const auto clip = sampleClip(20, 10, 8, {{"a", 1}, {"b", 4}, {"c", 7}}, {.poses = poses});

    const Frames all = harvestAnimationData(*clip);
    ASSERT_EQ(all.count(), 8);
    EXPECT_EQ(all[2], all[3]);
    EXPECT_NE(all[1], all[2]);
    // The last pose starts at 7: pixel 16 is inside it and pixel 6 just outside.
    EXPECT_EQ(all[7]->pixel(16, 0), RED);
    EXPECT_EQ(all[7]->pixel(6, 0), 0U);
    EXPECT_LT(all[7]->bytes(), 20U * 10 * 4) << "Keeps only what can be seen";

    const Frames everyThird = harvestAnimationDataOffsetFrame(*clip, 3);
    // Frames 0, 3 and 6 are drawn and the ones between repeat them. There are still 8 entries, so
    // frame numbers keep their meaning.
    ASSERT_EQ(everyThird.count(), 8);
    EXPECT_EQ(everyThird[5], everyThird[3]);
    EXPECT_NE(everyThird[6], everyThird[5]);

    // A part runs from its label to the frame before the next one: "a" and "b" cover frames 1 to
    // 6.
    EXPECT_EQ(harvestPartialAnimationData(*clip, {"a", "b"}).count(), 6);
    EXPECT_EQ(harvestPartialAnimationData(*clip, {"c"}).count(), 2) << "To the end of the clip";
    // Separate harvests make separate pictures, so the pixels are compared and not the pointers.
    // Index 3 is frame 4, where "b" starts.
    EXPECT_TRUE(harvestPartialAnimationData(*clip, {"b"})[0]->samePixels(*all[3]));
    EXPECT_EQ(clip->frame(), 1);
    EXPECT_THROW(harvestPartialAnimationData(*clip, {"d"}), std::out_of_range);
}

TEST(BitmapDataAssistantTest, TextCopiesHaveTheSizeOfTheirField) {
    TextField field({.size = 20}, "Soup");
    field.setWidth(80);
    field.setHeight(30);
    TextCopy copy(field, 2.5);
    // 80 units at a density of 2.5 make 200 pixels, while width and height stay in units.
    EXPECT_EQ(copy.bitmap()->pixelWidth(), 200);
    EXPECT_EQ(Point(copy.width(), copy.height()), Point(80, 30));
    EXPECT_GT(copy.bitmap()->cropped()->pixelWidth(), 60);

    field.setText("");
    field.setScale(2);
    copy.copyText(field);
    // The field's scale is part of the copy's size here: 80 * 2.
    EXPECT_EQ(copy.width(), 160);
    // An empty text still leaves a picture one pixel wide after cropping, not an empty one.
    EXPECT_EQ(copy.bitmap()->cropped()->pixelWidth(), 1);
}
