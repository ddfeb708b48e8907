/*
 * Checks the rules for laying out a snack card without drawing one: how the name splits, when the
 * starburst appears and where the gains stand.
 */
#include "screens/snacks/cards/SnackCardRules.hpp"

#include <gtest/gtest.h>

#include <vector>

namespace {

TEST(SnackCardRules, TheLastWordGoesOnTheSecondRow) {
    using Rows = std::array<std::string, 2>;
    EXPECT_EQ(splitSnackName("Biscuit"), (Rows {"Biscuit", ""}));
    EXPECT_EQ(splitSnackName("Very Dry Biscuit"), (Rows {"Very Dry", "Biscuit"}));
}

// The gains are added up: 4 + 20 = 24 is not enough, 4 + 21 = 25 is.
TEST(SnackCardRules, ExperienceCountsTowardsTheStarburst) {
    EXPECT_FALSE(isMegaSnack({.attributeGains = {.will = 4, .experience = 20}}));
    EXPECT_TRUE(isMegaSnack({.attributeGains = {.will = 4, .experience = 21}}));
}

// Blocks are 45 by 27. Three gains make two rows, which start at 27 / 2 = 13, and the odd one is
// centred at 45 / 2 = 22. A single gain stays at the left.
TEST(SnackCardRules, GainsStandInCentredRowsOfTwo) {
    const std::vector<Point> blocks[] {
        {{0, 27}},
        {{0, 27}, {45, 27}},
        {{0, 13}, {45, 13}, {22, 40}},
        {{0, 13}, {45, 13}, {0, 40}, {45, 40}},
        {{0, 0}, {45, 0}, {0, 27}, {45, 27}, {22, 54}},
    };
    for (const std::vector<Point>& places : blocks) {
        const int count = static_cast<int>(places.size());
        for (int i = 0; i < count; ++i) EXPECT_EQ(statPlace(i, count, 45, 27), places[i]) << i << " of " << count;
    }
}

} // namespace
