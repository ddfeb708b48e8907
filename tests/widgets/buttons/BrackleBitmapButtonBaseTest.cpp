/*
 * Builds button plates from descriptors and checks the pictures they yield. The first test reads
 * single pixels to find rim, edge and face in both states, the second compares sizes, and the
 * third sets a captioned plate against an empty one of equal size. The plates are drawn at the
 * scale held in the shared project settings, so the first test sets it before it builds anything.
 */
#include "widgets/buttons/BrackleBitmapButtonBase.hpp"

#include "settings/ProjectSettings.hpp"

#include <gtest/gtest.h>

TEST(BrackleBitmapButtonBaseTest, DrawsAPlateInTheColoursOfItsDescriptor) {
    ProjectSettings::getInstance().setProjectScale(2);
    const CustomButtonDescriptor blue("", 0, "blue");
    const BrackleBitmapButtonBase plate(blue, 124, 32);
    const Picture off = plate.offState(), over = plate.overState();
    EXPECT_EQ(off->pixelWidth(), 248);
    EXPECT_EQ(off->pixelHeight(), 64);
    EXPECT_EQ(off->width(), 124);

    // Takes places in plate units and doubles them for the scale of 2, so (62, 31) reads pixel
    // (124, 62).
    const auto at = [](const Picture& picture, double x, double y) {
        return picture->pixel(static_cast<int>(x * 2), static_cast<int>(y * 2));
    };
    for (const Picture& picture : {off, over}) {
        EXPECT_EQ(at(picture, 0, 0), 0u); // Outside the round end,
        EXPECT_EQ(at(picture, 62, 0.5), 0xFFFFFFFF);
        EXPECT_EQ(at(picture, 62, 31), 0xFFFFFFFF);                  // the rim,
        EXPECT_EQ(at(picture, 62, 29), 0xFF000000 | blue.darkColor); // the edge below the face,
    }
    // The shift comes before the mask, so this cuts out bits 8 to 15: 0xFF6BCA0B gives 0xCA.
    const auto green = [](std::uint32_t argb) { return argb >> 8 & 255; };
    EXPECT_NEAR(green(at(off, 62, 16)), 0x70, 2); // and the face, which glows in the middle.
    EXPECT_GT(green(at(off, 14, 3)), 0xB0);
    EXPECT_LT(green(at(off, 14, 27)), 0x90);
    EXPECT_GT(green(at(over, 14, 27)), 0xD0);
}

TEST(BrackleBitmapButtonBaseTest, HoldsItsSizesAndFollowsItsCaption) {
    const CustomButtonDescriptor fitted("OK", 0, "green"), sized("OK", 20, "green"), longer("ALL RIGHT", 20, "green");
    // Heights are held between 25 and 100, so 20 grows and 120 shrinks.
    EXPECT_EQ(BrackleBitmapButtonBase(fitted, 50, 20).height(), 25);
    EXPECT_EQ(BrackleBitmapButtonBase(fitted, 50, 120).height(), 100);
    EXPECT_EQ(BrackleBitmapButtonBase(fitted).width(), 100);
    EXPECT_EQ(BrackleBitmapButtonBase(fitted).height(), 32);
    // Both captions have text size 20, so the difference in width comes from their length alone.
    EXPECT_GT(BrackleBitmapButtonBase(longer, 0, 32).width(), BrackleBitmapButtonBase(sized, 0, 32).width() + 30);
    EXPECT_EQ(BrackleBitmapButtonBase({std::string(48, 'W'), 60, "green"}).width(), PLAY_WIDTH);
}

TEST(BrackleBitmapButtonBaseTest, KeepsAnyCaptionWithinThePlate) {
    const CustomButtonDescriptor plain("", 0, "red");
    for (const int textSize : {0, 40}) {
        for (const char* text : {"AN ANSWER THAT GOES ON AND ON", "THREE\nSHORT\nLINES", "I"}) {
            const Picture words = BrackleBitmapButtonBase({text, textSize, "red"}, 90, 40).offState();
            // The empty plate has the same size and colour, so a pixel that differs belongs to the
            // caption.
            const Picture bare = BrackleBitmapButtonBase(plain, 90, 40).offState();
            int changed = 0;
            for (int y = 0; y < 40; ++y) {
                for (int x = 0; x < 90; ++x) {
                    if (words->pixel(x, y) == bare->pixel(x, y)) continue;
                    ++changed;
                    EXPECT_TRUE(x > 4 && x < 86 && y > 2 && y < 37) << text << " at " << x << ", " << y;
                }
            }
            // Without this a plate that drew no caption would pass.
            EXPECT_GT(changed, 20) << text;
        }
    }
}
