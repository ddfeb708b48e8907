/*
 * Resizes a box and reads its pixels to see that the border keeps its place and that sizes stop at
 * a minimum.
 */
#include "widgets/panels/BarBox.hpp"

#include "widgets/WidgetFixture.hpp"

struct BarBoxTest : WidgetFixture {};

TEST_F(BarBoxTest, KeepsItsBorderAtEverySize) {
    BarBox box(314, 62);
    EXPECT_EQ(box.width(), 314);
    EXPECT_EQ(box.height(), 62);
    box.setWidth(100);
    EXPECT_EQ(box.width(), 100);
    EXPECT_EQ(box.height(), 62);
    // One place on each side, one pixel in from the edge: x 98 of 100 and y 60 of 62.
    for (const Point place : {Point {50, 1}, {1, 30}, {98, 30}, {50, 60}})
        EXPECT_EQ(box.bitmap()->pixel(static_cast<int>(place.x), static_cast<int>(place.y)), 0xFFB9783F);
    EXPECT_EQ(box.bitmap()->pixel(50, 30), 0xFFFFFBEA);

    // Setting the same width again has to keep the picture, not draw an equal one.
    const Picture before = box.bitmap();
    box.setWidth(100);
    EXPECT_EQ(box.bitmap(), before);
    box.setHeight(1); // Less than its corners need.
    EXPECT_EQ(box.height(), BarBox(1, 1).height());
    EXPECT_GT(box.height(), 20);
}
