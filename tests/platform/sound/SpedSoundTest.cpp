/*
 * Reads a stereo ramp at several speeds, where each sample's value shows from which place of the
 * source it was taken.
 */
#include "platform/sound/SpedSound.hpp"

#include <gtest/gtest.h>

TEST(SpedSound, IsReadAtItsSpeedFromAnyPlace) {
    std::vector<std::int16_t> slope; // Rises on the left, falls on the right.
    for (std::int16_t height = 0; height < 20000; height += 10)
        slope.insert(slope.end(), {height, std::int16_t(-height)});

    for (const double speed : {0.97, 1.03, 2.}) {
        const SpedSound sound(soundFromSamples(slope, 2), speed);
        EXPECT_NEAR(static_cast<double>(sound.length()), 2000 / speed, 1);
        std::vector<std::int16_t> heard(2 * 700);
        sound.read(123, heard);
        for (std::size_t i = 0; i < 700; ++i) {
            // At speed 2, frame 123 comes from place 246, whose height is 2460. Places between two
            // samples are interpolated, and rounding may cost half a step.
            ASSERT_NEAR(heard[2 * i], static_cast<double>(123 + i) * speed * 10, 0.51) << speed << " at " << i;
            ASSERT_EQ(heard[2 * i + 1], -heard[2 * i]);
        }
        // Beyond the end the old contents of the buffer must be overwritten with silence.
        sound.read(sound.length(), heard);
        EXPECT_EQ(heard, std::vector<std::int16_t>(heard.size()));
    }
}
