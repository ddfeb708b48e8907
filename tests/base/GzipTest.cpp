/*
 * Checks a round trip through gzip and gunzip, and that gunzip gives an empty result for input it
 * refuses.
 */
#include "base/Gzip.hpp"

#include <gtest/gtest.h>

namespace {

TEST(Gzip, UnpacksOnlyWhatIsWholeAndNotTooLong) {
    const std::string bytes(1'000'000, 'x'), packed = gzip(bytes);
    EXPECT_LT(packed.size(), 2000U);
    EXPECT_EQ(gunzip(packed, bytes.size()), bytes);
    EXPECT_EQ(gunzip(gzip(""), 0), "");

    // The limit is for the unpacked size and is inclusive, so one byte less is refused.
    EXPECT_FALSE(gunzip(packed, bytes.size() - 1));
    EXPECT_FALSE(gunzip(packed.substr(0, packed.size() - 1), bytes.size()));
    std::string damaged = packed;
    damaged[packed.size() / 2] ^= 1;
    EXPECT_FALSE(gunzip(damaged, bytes.size()));
    EXPECT_FALSE(gunzip("<html>Sorry</html>", 100));
    EXPECT_FALSE(gunzip("", 100));
}

} // namespace
