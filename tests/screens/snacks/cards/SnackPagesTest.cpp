/*
 * Checks page turning through a snack list whose best snack has the highest index. Each PageTurn
 * gives the new top index and the number of cards that are new. With 9 snacks the tops run 8, 4,
 * 3, 8: the page from 3 repeats three cards and adds one.
 */
#include "screens/snacks/cards/SnackPages.hpp"

#include <gtest/gtest.h>

#include <vector>

namespace {

TEST(SnackPages, OverlapSoThatEachIsFullAndWrapAround) {
    using enum PageDirection;
    const struct {
        int count;
        PageDirection direction;
        std::vector<PageTurn> fromFirstPage;
    } cases[] {
        {1, Next, {{0, 4}}},
        {3, Previous, {{2, 4}}},
        {4, Next, {{3, 4}}},
        {5, Next, {{3, 1}, {4, 4}}},
        {5, Previous, {{3, 4}, {4, 1}}},
        {8, Next, {{3, 4}, {7, 4}}},
        {9, Next, {{4, 4}, {3, 1}, {8, 4}}},
        {9, Previous, {{3, 4}, {7, 4}, {8, 1}}},
    };
    for (const auto& [count, direction, fromFirstPage] : cases) {
        int top = count - 1;
        for (const PageTurn& expected : fromFirstPage) {
            EXPECT_EQ(turnSnackPage(top, count, direction), expected) << count << " snacks, from " << top;
            top = expected.top;
        }
    }
}

} // namespace
