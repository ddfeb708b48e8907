/*
 * Records the opacity after each step and checks the turning points of the swing.
 */
#include "widgets/Pulse.hpp"

#include <gtest/gtest.h>

#include <vector>

TEST(Pulse, SwingsDownAndUpIn38StepsAndRestartsFromTheTop) {
    Pulse pulse;
    // Index 0 holds the start, so index and step agree: 18 steps of .04 lead from 1 to .28.
    std::vector<double> opacities {1};
    for (int step = 1; step <= 60; ++step) opacities.push_back(pulse.step());

    const struct {
        std::size_t step;
        double opacity;
    } cases[] {{1, .96}, {18, .28}, {19, .30}, {20, .34}, {37, 1.02}, {38, 1}, {39, .96}};
    for (const auto& [step, opacity] : cases) EXPECT_DOUBLE_EQ(opacities[step], opacity) << "step " << step;

    pulse.restart();
    EXPECT_DOUBLE_EQ(pulse.step(), .96);
}
