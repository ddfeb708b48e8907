/*
 * Fades in and out, checking the curve and both ends.
 */
#include "framework/Fader.hpp"

#include <gtest/gtest.h>

#include <cmath>

TEST(Fader, TakesTenFramesEachWay) {
    Fader fader;
    for (int frame = 1; frame < 10; ++frame) {
        EXPECT_NEAR(fader.fadeIn(1), std::sin(frame * std::numbers::pi / 20), 1e-9);
        EXPECT_FALSE(fader.isIn());
    }
    EXPECT_EQ(fader.fadeIn(1), 1);
    EXPECT_TRUE(fader.isIn());
    EXPECT_EQ(fader.fadeIn(5), 1);

    // The way out is not the way in reversed, whose sine would still give 0.078 half a frame from
    // the end.
    EXPECT_LT(fader.fadeOut(9.5), .01);
    EXPECT_FALSE(fader.isOut());
    EXPECT_EQ(fader.fadeOut(.5), 0);
    EXPECT_TRUE(fader.isOut());
}
