/*
 * Checks how bitmaps are cut, trimmed, compared, written as PNG and read back. Most cases start
 * from samplePicture(), a mostly clear picture with a small visible block, so that a result can be
 * told by its size and by samePixels(). The reading tests take a valid file, alter its bytes and
 * pass them to readPicture(), which answers with a picture or with nothing. Two of them build
 * files that are small on disk but costly to decode.
 */
#include "platform/painting/Bitmap.hpp"

#include "base/Files.hpp"

#include "base/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <sys/resource.h>
#include <zlib.h>

namespace {

// The top byte is alpha. FAINT has 1 of 255, the least that is not fully clear.
constexpr std::uint32_t BLUE = 0xFF0000FF, FAINT = 0x01FFFFFF;

/// 20 by 10 pixels, of which only those from (4, 3) to (8, 6) can be seen.
Picture samplePicture(double density = 2) {
    auto bitmap = std::make_shared<Bitmap>(20, 10, density);
    // The faint pixels form the last column, x = 8, so a crop that overlooked them would be 4
    // pixels wide instead of 5.
    for (int x = 4; x <= 8; ++x)
        for (int y = 3; y <= 6; ++y) bitmap->setPixel(x, y, x == 8 ? FAINT : BLUE);
    return bitmap;
}

TEST(Bitmap, PartsKeepTheDensityAndLieWithinTheSource) {
    const Picture source = samplePicture();
    struct Case {
        int x, y, width, height;
        Point size;
    };
    // A part is cut to the source: from (15, 8), 50 by 50 leaves 20 - 15 = 5 by 10 - 8 = 2. Where
    // nothing is left, or a size is zero or negative, one pixel remains.
    for (const Case& one :
         {Case {4, 3, 5, 4, {5, 4}}, {15, 8, 50, 50, {5, 2}}, {100, 100, 5, 5, {1, 1}}, {4, 3, 0, -2, {1, 1}}}) {
        const Picture part = source->part(one.x, one.y, one.width, one.height);
        EXPECT_EQ(Point(part->pixelWidth(), part->pixelHeight()), one.size);
        EXPECT_EQ(part->density(), 2);
    }
    EXPECT_EQ(source->part(4, 3, 5, 4)->pixel(0, 0), BLUE);

    const Picture cropped = source->cropped();
    EXPECT_EQ(Point(cropped->pixelWidth(), cropped->pixelHeight()), Point(5, 4)) << "the faintest pixel counts";
    EXPECT_EQ(cropped->width(), 2.5);
    EXPECT_EQ(Bitmap(9, 9).cropped()->pixelWidth(), 1);
}

TEST(Bitmap, KeepsOnlyWhatCanBeSeenAndLooksTheSame) {
    const Picture source = samplePicture(), trimmed = source->trimmed();
    // Only 5 by 4 of the 20 by 10 pixels can be seen, a tenth, so a third leaves room for other
    // costs.
    EXPECT_LT(trimmed->bytes(), source->bytes() / 3);
    EXPECT_EQ(trimmed->width(), source->width());
    EXPECT_TRUE(trimmed->samePixels(*source));
    EXPECT_TRUE(source->samePixels(*trimmed));
    EXPECT_TRUE(trimmed->cropped()->samePixels(*source->cropped()));
    // This part begins outside the visible block and ends within it, so it crosses the edge of
    // what is kept.
    EXPECT_TRUE(trimmed->part(2, 2, 5, 5)->samePixels(*source->part(2, 2, 5, 5)));
    EXPECT_TRUE(trimmed->trimmed()->samePixels(*source));

    // Its density is 1 and the source has 2: samePixels() compares pixels, not densities.
    Bitmap copy(20, 10, 1, 0xFFFFFFFF);
    copy.copy(*trimmed, 0, 0); // Replaces everything, clear pixels too.
    EXPECT_TRUE(copy.samePixels(*source));
    copy.setPixel(19, 9, FAINT);
    EXPECT_FALSE(copy.samePixels(*source));
    EXPECT_FALSE(copy.samePixels(Bitmap(20, 11)));
}

TEST(Bitmap, ReadsPicturesFromAnywhereOrRefusesThem) {
    TemporaryFolder folder;
    const auto path = folder.path() / "sample.png";
    ASSERT_TRUE(samplePicture()->trimmed()->writePng(path.c_str()));
    const std::string file = Files::read(path).value();
    // The limit of 20 is the sample's exact width, which must still pass. At density 2 its 20
    // pixels are 10 units wide.
    const auto read = [](std::string_view bytes, int maxSide = 20) {
        return readPicture(std::as_bytes(std::span(bytes)), 2, maxSide);
    };
    ASSERT_TRUE(read(file));
    EXPECT_TRUE(read(file)->samePixels(*samplePicture()));
    EXPECT_EQ(read(file)->width(), 10);
    EXPECT_FALSE(read(file, 19)) << "wider than allowed";
    EXPECT_FALSE(read(file.substr(0, file.size() / 2)));
    EXPECT_FALSE(read(""));
    EXPECT_FALSE(read("\xFF\xD8\xFF junk that begins like a JPEG"));
}

TEST(Bitmap, LeavesThePackedTextsOfAPngPacked) {
    const auto bigEndian = [](std::size_t number) {
        return std::string {char(number >> 24), char(number >> 16), char(number >> 8), char(number)};
    };
    const std::vector<Bytef> text(7 << 20, 'a');
    std::vector<Bytef> chunk(1 << 20);
    // Chunk type, the keyword "k", its closing zero and the compression method 0. The length is
    // given because a view made from the literal alone would end at the first zero.
    constexpr std::string_view HEAD("zTXtk\0\0", 7);
    std::ranges::copy(HEAD, chunk.begin());
    uLongf size = chunk.size() - HEAD.size();
    ASSERT_EQ(compress(chunk.data() + HEAD.size(), &size, text.data(), text.size()), Z_OK);
    // The length in front of a PNG chunk leaves out the 4 bytes of its type, but the checksum
    // behind it covers type and data.
    chunk.resize(HEAD.size() + size);
    const std::string framed = bigEndian(chunk.size() - 4) + std::string(chunk.begin(), chunk.end())
        + bigEndian(crc32_z(0, chunk.data(), chunk.size()));

    TemporaryFolder folder;
    samplePicture()->writePng((folder.path() / "sample.png").c_str());
    std::string file = Files::read(folder.path() / "sample.png").value();
    // 8 bytes of signature and 25 of the IHDR chunk, which has to stay the first.
    constexpr std::size_t END_OF_HEADER = 33;
    // Unpacked, the 60 texts would take 420 MiB.
    for (int i = 0; i < 60; ++i) file.insert(END_OF_HEADER, framed);

    // Linux reports the peak in KiB. It never falls, so the difference below shows only growth
    // beyond what building the file has needed.
    const auto peakMegabytes = [] {
        rusage usage {};
        getrusage(RUSAGE_SELF, &usage);
        return usage.ru_maxrss >> 10;
    };
    const long before = peakMegabytes();
    EXPECT_TRUE(readPicture(std::as_bytes(std::span(file))));
    EXPECT_LT(peakMegabytes() - before, 50);
}

TEST(Bitmap, RefusesAJpegOfEndlessScans) {
    std::string file = Files::read(PICTURE_SAMPLES "/grey-progressive.jpg").value();
    EXPECT_TRUE(readPicture(std::as_bytes(std::span(file))));
    const std::size_t lastScan = file.rfind("\xFF\xDA");
    // From the marker of the last scan up to the 2 bytes of the end marker, which must stay last.
    // The unaltered file is read first, so the refusal comes from the added scans.
    const std::string scan = file.substr(lastScan, file.size() - 2 - lastScan);
    for (int i = 0; i < 100; ++i) file.insert(lastScan, scan);
    EXPECT_FALSE(readPicture(std::as_bytes(std::span(file))));
}

} // namespace
