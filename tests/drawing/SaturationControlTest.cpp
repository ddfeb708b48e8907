/*
 * Holds the saturation filter to its colour weights, first in the bare matrix and then on a drawn
 * clip, where a saturation of 0 must turn red into grey.
 */
#include "drawing/SaturationControl.hpp"

#include "drawing/SampleClip.hpp"
#include "drawing/spare/VectorCopy.hpp"

#include <gtest/gtest.h>

TEST(SaturationControlTest, WeighsColoursByTheirBrightness) {
    const std::vector<double> same {1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0};
    EXPECT_EQ(SaturationControl(1).filter().colorMatrix, same);
    SaturationControl control(2);
    // Red keeps 2 - 0.309 = 1.691 of itself.
    EXPECT_NEAR(control.filter().colorMatrix[0], 1.691, 1e-9);
    EXPECT_NEAR(control.filter().colorMatrix[1], -0.609, 1e-9);

    control.setSaturation(0);
    const auto art = sampleClip(10, 10, 1);
    art->setFilter(control.filter());
    EXPECT_EQ(VectorCopy(*art).bitmap()->pixel(5, 5), 0xFF4F4F4F); // 0.309 of 255.
}
