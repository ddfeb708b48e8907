/*
 * Draws the band into a small picture and checks which corners it covers and which it leaves
 * clear.
 */
#include "drawing/Strikethrough.hpp"

#include <gtest/gtest.h>

TEST(StrikethroughTest, RunsFromCornerToCornerAtAnySize) {
    Strikethrough band(50, 10);
    band.setWidth(30.9);
    const Bitmap& picture = *band.bitmap();
    EXPECT_EQ(Point(picture.pixelWidth(), picture.pixelHeight()), Point(30, 10));
    EXPECT_GT(picture.pixel(0, 0) >> 24, 200U);
    EXPECT_GT(picture.pixel(29, 9) >> 24, 200U);
    EXPECT_EQ(picture.pixel(0, 3), 0U);
    EXPECT_EQ(picture.pixel(29, 0), 0U);

    EXPECT_THROW(band.drawNew(0, 10), std::invalid_argument);
    // A refused size must leave the old picture in place.
    EXPECT_EQ(band.bitmap().get(), &picture);
}
