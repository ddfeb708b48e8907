/*
 * Checks that StagePainter returns true, and renews its pixels, just when the picture on the stage
 * differs from the one painted last.
 */
#include "platform/StagePainter.hpp"
#include "platform/BitmapDisplay.hpp"
#include "platform/Draw.hpp"
#include "platform/Shape.hpp"
#include "platform/Stage.hpp"

#include <gtest/gtest.h>

namespace {

TEST(StagePainter, PaintsOnlyWhatHasChanged) {
    Stage stage(700, 500); // Its corner lies 30 and 10 units outside the middle area.
    StagePainter painter;
    EXPECT_TRUE(painter.paint(stage));
    EXPECT_FALSE(painter.paint(stage));

    auto& dot = stage.add<BitmapDisplay>(std::make_shared<Bitmap>(2, 2, 1, 0xFF102030));
    EXPECT_TRUE(painter.paint(stage));
    // The dot stands at 0, 0, which is column 30 of row 10. It covers columns 30 and 31, so 32
    // still shows the background.
    EXPECT_EQ(painter.pixels()[10 * 700 + 30], 0xFF102030);
    EXPECT_EQ(painter.pixels()[10 * 700 + 32], 0xFF000000);

    dot.setX(0.2); // Still the same pixel.
    EXPECT_FALSE(painter.paint(stage));
    dot.setX(1);
    EXPECT_TRUE(painter.paint(stage));
    EXPECT_EQ(painter.pixels()[10 * 700 + 30], 0xFF000000);

    // Shrinking to nothing is one change, and painting nothing again is none.
    stage.resize(0, 0);
    EXPECT_TRUE(painter.paint(stage));
    EXPECT_FALSE(painter.paint(stage));
}

} // namespace
