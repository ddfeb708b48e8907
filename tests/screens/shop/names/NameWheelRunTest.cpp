/*
 * Checks the movement of a name wheel update by update, without a screen. A step changes the
 * chosen position at once while the rows follow gradually; a spin runs until `update` returns
 * true.
 */
#include "screens/shop/names/NameWheelRun.hpp"

#include "base/Random.hpp"

#include <gtest/gtest.h>

#include <set>

using Direction = NameWheelRun::Direction;

// Stepping up from 9 of 10 names wraps to 0, but row 0 keeps showing 9 until the fifth update. A
// second step is refused while the wheel moves.
TEST(NameWheelRun, AStepChoosesAtOnceAndRelabelsOnTheFifthUpdate) {
    NameWheelRun wheel(10, 9);
    ASSERT_TRUE(wheel.step(Direction::Up));
    EXPECT_FALSE(wheel.step(Direction::Down));
    EXPECT_EQ(wheel.position(), 0);
    for (int update = 1; update <= 4; ++update) {
        EXPECT_FALSE(wheel.update());
        EXPECT_EQ(wheel.shift(), -update);
        EXPECT_EQ(wheel.positionOnRow(0), 9);
    }
    EXPECT_TRUE(wheel.update());
    EXPECT_EQ(wheel.shift(), 0);
    EXPECT_EQ(wheel.positionOnRow(0), 0);
    // Rows wrap as well: three rows above position 0 is 0 - 3 + 10 = 7.
    EXPECT_EQ(wheel.positionOnRow(-3), 7);
    ASSERT_TRUE(wheel.step(Direction::Down));
    EXPECT_EQ(wheel.position(), 9);
}

TEST(NameWheelRun, ASpinRunsOneWayAndCanEndOnEveryOtherName) {
    Random random(1);
    for (const int nameCount : {2, 3, 12}) {
        const int start = nameCount / 2;
        std::set<int> ends;
        // All spins draw from one generator, so they differ. With 12 names and a start at 6, they
        // must reach the 11 other positions between them.
        for (int spin = 0; spin < 200; ++spin) {
            NameWheelRun wheel(nameCount, start);
            wheel.spin(random);
            int travelled = 0;
            for (int updates = 0; !wheel.update(); ++updates) {
                // Keeps a wheel that never stops from looping forever.
                ASSERT_LT(updates, 40);
                const int now = std::abs((wheel.position() - start) * NameWheelRun::PARTS_PER_ROW - wheel.shift());
                ASSERT_GE(now, travelled);
                travelled = now;
            }
            ends.insert(wheel.position());
        }
        EXPECT_FALSE(ends.contains(start));
        EXPECT_EQ(std::ssize(ends), nameCount - 1);
    }
}

TEST(NameWheelRun, ASingleNameFillsAllRowsAndDoesNotSpin) {
    Random random(1);
    NameWheelRun wheel(1, 0);
    wheel.spin(random);
    EXPECT_FALSE(wheel.isMoving());
    for (int row = -3; row <= 3; ++row) EXPECT_EQ(wheel.positionOnRow(row), 0);
}
