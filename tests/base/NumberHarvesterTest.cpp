/*
 * Checks that a number is split into its decimal digits, highest first.
 */
#include "base/NumberHarvester.hpp"

#include <gtest/gtest.h>

TEST(NumberHarvester, GivesTheDigitsFromTheFront) {
    using Digits = std::vector<int>;
    EXPECT_EQ(NumberHarvester::getNumbers(0), Digits {0});
    EXPECT_EQ(NumberHarvester::getNumbers(907), (Digits {9, 0, 7}));
    EXPECT_EQ(NumberHarvester::getNumbers(999'999'999), Digits(9, 9));
    // A negative number gives an empty list, unlike 0.
    EXPECT_EQ(NumberHarvester::getNumbers(-5), Digits {});
}
