/*
 * Checks that seeded numbers can be repeated and are spread evenly, and that secret bytes differ
 * from call to call.
 */
#include "base/Random.hpp"

#include <gtest/gtest.h>

#include <array>

namespace {

TEST(Random, TheSameSeedGivesTheSameNumbersOnEveryMachine) {
    Random random(42);
    const std::array drawn {random.next(), random.next(), random.next()};
    EXPECT_EQ(drawn, (std::array {0.08386297105988216, 0.3789802506626686, 0.6800434110281394}));
}

TEST(Random, NumbersAreEvenAndStayInTheirRange) {
    Random random(7);
    std::array<int, 6> counts {};
    // at() throws for an index outside 0 to 5, so this checks the range as well.
    for (int draw = 0; draw < 60'000; ++draw) ++counts.at(random.below(6));
    for (const int count : counts) EXPECT_NEAR(count, 10'000, 400); // Over four standard deviations.
}

TEST(Random, SecretBytesDifferEachTime) {
    EXPECT_EQ(secretBytes(700).size(), 700u);
    EXPECT_NE(secretBytes(16), secretBytes(16));
}

} // namespace
