/*
 * Turns pages with a pager of five frames and records each frame shown until the turn ends, for
 * ordinary lists as well as for single, shrunken and unselected ones.
 */
#include "screens/selection/overlays/FlipPager.hpp"

#include <gtest/gtest.h>

#include <vector>

namespace {

TEST(FlipPager, TurnsThroughAllFramesAndWrapsRound) {
    // An offset of 2.5 goes from 4 to 1.5, shown as 1, and then stops at 0. A start of 7 in a list
    // of two counts as the last page, so the previous one is 0.
    const struct {
        const char* name;
        int count, start;
        Flip direction;
        double offset;
        int index;
        std::vector<int> frames;
    } cases[] {
        {"next runs backwards", 3, 0, Flip::Next, 1, 1, {3, 2, 1, 0}},
        {"previous runs forwards and wraps", 3, 0, Flip::Previous, 1, 2, {1, 2, 3, 4}},
        {"next wraps, on slow frames", 3, 2, Flip::Next, 2.5, 0, {1, 0}},
        {"a single page comes back", 1, 0, Flip::Previous, 9, 0, {4}},
        {"no selection is the first page", 3, -1, Flip::Next, 9, 1, {0}},
        {"a list that has shrunk", 2, 7, Flip::Previous, 9, 0, {4}},
    };
    for (const auto& each : cases) {
        FlipPager pager(5);
        pager.setPages(each.count, each.start);
        pager.flip(each.direction);
        std::vector<int> frames;
        // The limit of ten frames keeps a turn that does not end from hanging the test.
        for (bool hasEnded = false; !hasEnded && frames.size() < 10;) {
            pager.flip(Flip::Next); // It is ignored while the box turns.
            hasEnded = pager.update(each.offset);
            frames.push_back(pager.frame());
        }
        EXPECT_EQ(frames, each.frames) << each.name;
        EXPECT_EQ(pager.index(), each.index) << each.name;
        // The end is reported once; later updates have nothing more to say.
        EXPECT_FALSE(pager.update(1)) << each.name;
    }
}

} // namespace
