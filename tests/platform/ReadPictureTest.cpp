/*
 * Writes a PNG, reads it back through readPicture, and checks that a file which is too large, cut
 * short or no picture gives none at all.
 */
#include "platform/Bitmap.hpp"

#include "platform/Files.hpp"
#include "support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

namespace {

Picture read(const std::string& file, int mostSide) {
    return readPicture(std::as_bytes(std::span(file)), 2, mostSide);
}

TEST(ReadPicture, GivesTheWholePictureOrNone) {
    const TemporaryFolder folder;
    const std::filesystem::path path = folder.path() / "long.png";
    Bitmap written(5000, 2);
    // The very last pixel is half transparent, so a picture that lost its end or its alpha would
    // differ.
    written.setPixel(4999, 1, 0x80336699);
    ASSERT_TRUE(written.writePng(path.c_str()));
    const std::string file = Files::read(path).value();

    const Picture picture = read(file, 5000);
    ASSERT_TRUE(picture);
    // Read at two pixels to a unit, 5000 pixels make 2500 units.
    EXPECT_EQ(picture->width(), 2500);
    EXPECT_TRUE(picture->samePixels(written));
    EXPECT_FALSE(read(file, 4999)); // Before it takes any memory.
    EXPECT_FALSE(read(file.substr(0, file.size() / 2), 5000));
    EXPECT_FALSE(read("\xFF\xD8 no picture", 5000));
    EXPECT_FALSE(read("<html>Sorry</html>", 5000));
    EXPECT_FALSE(read("", 5000));
}

} // namespace
