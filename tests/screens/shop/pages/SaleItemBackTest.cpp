/*
 * Checks one step of the sale highlight for various offsets: levels stay within 0 and 100, so 99.5
 * rises to exactly 100, and even an offset of 0 lowers 100 to 99.
 */
#include "screens/shop/pages/SaleItemBack.hpp"

#include <gtest/gtest.h>

TEST(SaleItemBack, TheHighlightFadesAtAnyFrameRate) {
    const struct {
        double level;
        bool isRising;
        double offset, next;
    } cases[] {
        {0, true, 1, 26},   {26, true, 1, 45.5},   {99.5, true, 1, 100}, {0, true, 7, 100},       {100, false, 1, 74},
        {0.5, false, 1, 0}, {100, false, 2, 36.5}, {100, false, 0, 99},  {100, false, 0.5, 86.5},
    };
    for (const auto& [level, isRising, offset, next] : cases)
        EXPECT_DOUBLE_EQ(fadedHighlight(level, isRising, offset), next) << level << " by " << offset;
}
