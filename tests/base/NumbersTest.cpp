/*
 * Checks how real numbers are turned into 32-bit integers, read from texts, written as texts and
 * fitted to whole pixels. Tables pair each input with its expected results, including NaN,
 * infinities and values beyond the integer range.
 */
#include "base/Numbers.hpp"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace {

constexpr double NONE = std::numeric_limits<double>::quiet_NaN(), ENDLESS = std::numeric_limits<double>::infinity();

// Values wrap modulo 2^32 after the cut: 1e10 - 2 * 4294967296 = 1410065408. NaN and the
// infinities give 0.
TEST(Numbers, AreCutTowardZeroAndWrapAt32Bits) {
    const struct {
        double value;
        std::int32_t cut;
    } cases[] {
        {0, 0},
        {15.9, 15},
        {-69.5, -69},
        {NONE, 0},
        {ENDLESS, 0},
        {-ENDLESS, 0},
        {2147483647., 2147483647},
        {2147483648., -2147483648},
        {-2147483649., 2147483647},
        {1e10, 1410065408},
        {-1e10, -1410065408},
        {1e300, 0}};
    for (const auto& [value, cut] : cases) EXPECT_EQ(toInt(value), cut) << value;
    // -69.5 is cut to -69, and half of that is rounded down, to -35 and not to -34.
    EXPECT_EQ(halved(toInt(-69.5)), -35);
}

TEST(Numbers, AreReadFromTexts) {
    const struct {
        const char* text;
        double real;
        std::int32_t whole;
    } cases[] {
        {"", 0, 0},
        {" \n", 0, 0},
        {"15.9", 15.9, 15},
        {" -15.9 ", -15.9, -15},
        {"+7", 7, 7},
        {".5", .5, 0},
        {"1e3", 1000, 1000},
        {"10000000000", 1e10, 1410065408},
        {"2147483648", 2147483648., -2147483648},
        {"Infinity", ENDLESS, 0},
        {"-Infinity", -ENDLESS, 0},
        {"abc", NONE, 0},
        {"12abc", NONE, 0},
        {"1,5", NONE, 0},
        {"--1", NONE, 0},
        {"+-1", NONE, 0},
        {"-", NONE, 0},
        {"nan", NONE, 0},
        {"inf", NONE, 0},
        {"1e999", NONE, 0}};
    for (const auto& [text, real, whole] : cases) {
        // NaN equals nothing, itself included, so EXPECT_EQ could not confirm it.
        if (std::isnan(real))
            EXPECT_TRUE(std::isnan(parseReal(text))) << text;
        else
            EXPECT_EQ(parseReal(text), real) << text;
        EXPECT_EQ(parseInt(text), whole) << text;
    }
}

TEST(Numbers, AreWrittenShortAndWithoutAnExponent) {
    const struct {
        double value;
        const char* text;
    } cases[] {
        {12345, "12345"},
        {0.5, "0.5"},
        {0.1, "0.1"},
        {-0., "0"},
        {-2.5, "-2.5"},
        {1. / 3, "0.3333333333333333"},
        {1e21, "1000000000000000000000"},
        {1e-7, "0.0000001"},
        {1700000000000., "1700000000000"},
        {NONE, "NaN"},
        {-ENDLESS, "-Infinity"}};
    for (const auto& [value, text] : cases) EXPECT_EQ(toText(value), text);
    // The smallest and the largest double are among those that must survive the way to text and
    // back exactly.
    for (const double value : {5e-324, 1.7976931348623157e308, 480 * (481 / 480.)})
        EXPECT_EQ(parseReal(toText(value)), value);
}

TEST(Numbers, SizesThatMissAWholePixelByAHairAreWhole) {
    // A gap of 1e-12 is ignored, so 12.5 - 1e-12 still rounds to 13. The cut goes downwards, so
    // -0.5 gives -1, and huge sizes stop at the largest int.
    const struct {
        double size;
        int up, cut, round;
    } cases[] {
        {480 * (481 / 480.), 481, 481, 481},
        {481 - 1e-13, 481, 481, 481},
        {12.5, 13, 12, 13},
        {12.5 - 1e-12, 13, 12, 13},
        {12.2, 13, 12, 12},
        {0, 0, 0, 0},
        {-0.5, 0, -1, 0},
        {NONE, 0, 0, 0},
        {1e300, 2147483647, 2147483647, 2147483647}};
    for (const auto& [size, up, cut, round] : cases) {
        EXPECT_EQ(pixelsUp(size), up) << size;
        EXPECT_EQ(pixelsCut(size), cut) << size;
        EXPECT_EQ(pixelsRound(size), round) << size;
    }
}

} // namespace
