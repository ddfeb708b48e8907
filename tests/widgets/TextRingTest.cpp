/*
 * Measures the ring against a plain text field of the same font, with 26 units added for what
 * surrounds the words, then checks that a new colour changes the picture and keeps the text.
 */
#include "widgets/TextRing.hpp"

#include "platform/display/Container.hpp"
#include "widgets/WidgetFixture.hpp"

struct TextRingTest : WidgetFixture {};

TEST_F(TextRingTest, IsAsLongAsItsText) {
    TextRing ring;
    for (const char* text : {"Picnic Meadow", "Al"}) {
        ring.setText(text);
        TextField words({.font = "Arial", .size = 22}, text);
        words.setAutoSize(true);
        EXPECT_NEAR(ring.width(), words.width() + 26, 1);
    }
    const Picture black = ring.bitmap();
    ring.setTextColor(0xC03020);
    EXPECT_FALSE(ring.bitmap()->samePixels(*black));
    EXPECT_EQ(ring.text(), "Al");
}
