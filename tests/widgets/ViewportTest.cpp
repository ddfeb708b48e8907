/*
 * Draws a shape larger than the viewport and probes pixels on both sides of its edges.
 */
#include "widgets/Viewport.hpp"

#include "platform/display/Shape.hpp"
#include "platform/painting/Draw.hpp"

#include <gtest/gtest.h>

TEST(ViewportTest, HidesWhatLiesOutsideItsArea) {
    Viewport viewport({10, 5, 20, 10});
    viewport.add<Shape>().addRectangle({0, 0, 40, 20}, Paint::flat(0xFF0000));
    const Picture picture = draw(viewport);
    const auto isShown = [&](int x, int y) { return picture->pixel(x, y) != 0; };
    // The area covers x 10 to 29 and y 5 to 14; 10 + 20 = 30 is already outside.
    EXPECT_TRUE(isShown(10, 5));
    EXPECT_TRUE(isShown(29, 14));
    EXPECT_FALSE(isShown(9, 5));
    EXPECT_FALSE(isShown(10, 4));
    EXPECT_FALSE(isShown(30, 14));
    EXPECT_FALSE(isShown(29, 15));
}
