/*
 * Checks that FramePace turns the uneven times of a display into frames of equal play time, and
 * that a pause is made up for in a single frame, up to a limit.
 */
#include "platform/device/FramePace.hpp"

#include <gtest/gtest.h>

namespace {

TEST(FramePace, GivesEveryFrameTheSameTimeBeforeAFastDisplay) {
    FramePace pace;
    int frames = 0;
    double before = 0, longest = 0, shortest = 1000;
    // There are 4.8 refreshes to a frame, so the real distance between frames varies, but the play
    // time must move by 33.3 at each, the first included.
    for (int refresh = 0; refresh < 144 * 600; ++refresh) { // Ten minutes.
        if (!pace.next(refresh * 1000. / 144, 30)) continue;
        ++frames;
        const double step = pace.playTime() - before;
        before = pace.playTime();
        longest = std::max(longest, step);
        shortest = std::min(shortest, step);
    }
    EXPECT_EQ(frames, 18'000);
    EXPECT_NEAR(shortest, 1000 / 30., 1e-6);
    EXPECT_NEAR(longest, 1000 / 30., 1e-6);
}

TEST(FramePace, CountsMissedFramesUpToAQuarterOfASecond) {
    struct Case {
        double rate, pause;
        int frames;
    };
    constexpr double DAY = 86'400'000;
    // A quarter of a second holds 7 whole frames of 33.3 or 6 of 41.7, so even a day counts no
    // more.
    for (const Case& one :
         {Case {30, 34, 1}, Case {30, 70, 2}, Case {30, 12'000, 7}, Case {30, DAY, 7}, Case {24, DAY, 6}}) {
        FramePace pace;
        ASSERT_TRUE(pace.next(0, one.rate));
        const double before = pace.playTime();
        ASSERT_TRUE(pace.next(one.pause, one.rate));
        EXPECT_NEAR(pace.playTime() - before, one.frames * 1000 / one.rate, 1e-6) << one.pause;
        EXPECT_FALSE(pace.next(one.pause, one.rate)) << "what was missed comes in one frame, not in a burst";
    }
}

} // namespace
