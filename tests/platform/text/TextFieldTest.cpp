/*
 * Checks a text field through its measurements and through pictures drawn of it. Each test builds
 * its own field in the same format, changes its text, markup, width or wrapping, and reads back
 * lines, sizes, formats or links. Drawing must not disturb the layout, so line counts are read
 * again after the field was drawn at other densities.
 */
#include "platform/text/TextField.hpp"

#include "platform/painting/Draw.hpp"

#include <gtest/gtest.h>

namespace {

const TextFormat ARIAL {.font = "Arial", .size = 14};

TEST(TextField, KeepsItsLinesAndMeasuresAtEveryDensity) {
    TextField field(ARIAL, "Monsters sneak along the garden path – they can’t resist a bowl of biscuits.");
    field.setWidth(150);
    field.setWordWrap(true);
    field.setAutoSize(true);
    EXPECT_EQ(field.lineCount(), 4);
    // The box is 4 larger than its text in both directions, so a width of 150 leaves 146 for a
    // line.
    EXPECT_LE(field.textWidth(), 146);
    EXPECT_DOUBLE_EQ(field.height(), field.textHeight() + 4);

    const Picture plain = draw(field);
    for (const double density : {0.5, 1.3, 2.5}) {
        const Picture picture = draw(field, {.density = density});
        // Heights are compared in the field's own units, so the tolerance grows as the density
        // falls: 4 at 0.5, but 0.8 at 2.5.
        EXPECT_NEAR(picture->height(), plain->height(), 2 / density);
        EXPECT_EQ(field.lineCount(), 4);
        // The last line lies where it lay: it has not moved up or down with the size of the letters.
        EXPECT_NEAR(picture->cropped()->height(), plain->cropped()->height(), 1.5 / density + 1);
    }
}

TEST(TextField, TheBoxFollowsTheTextOnlyWhenAsked) {
    TextField field(ARIAL, "One");
    EXPECT_EQ(field.width(), 100);
    field.setAutoSize(true);
    const double one = field.width();
    EXPECT_DOUBLE_EQ(one, field.textWidth() + 4);
    field.setText("One, two\nthree");
    EXPECT_GT(field.width(), one);
    EXPECT_EQ(field.lineCount(), 2);
    // This has three blanks more than "a b". A blank of Arial at 14 is just under 4 wide, so a
    // gain above 8 needs all three.
    field.setText("a  b  ");
    const double blanks = field.textWidth();
    field.setText("a b");
    EXPECT_GT(blanks, field.textWidth() + 8); // Doubled and trailing blanks are kept.
    field.setWordWrap(true);
    field.setWidth(0);
    EXPECT_GE(field.lineCount(), 2); // Nothing fits, and yet it ends.
}

TEST(TextField, FormatsCountCharactersNotBytes) {
    TextField field(ARIAL, "é’–x");
    TextFormat large = ARIAL;
    large.size = 40;
    large.rgb = 0xff0000;
    // The end is exclusive. The first three characters take 2, 3 and 3 bytes, so counting bytes
    // would format the wrong ones.
    field.setFormat(large, 1, 3);
    EXPECT_EQ(field.formatAt(0), ARIAL);
    EXPECT_EQ(field.formatAt(1), large);
    EXPECT_EQ(field.formatAt(2), large);
    EXPECT_EQ(field.formatAt(3), ARIAL);
    field.setText("new");
    EXPECT_EQ(field.formatAt(0), ARIAL); // An applied format goes with its text.
}

TEST(TextField, ReadsMarkupHoweverBrokenItIs) {
    struct Case {
        const char *markup, *text;
    };
    // Unclosed and unmatched tags vanish but their text stays. A "<" that opens no tag, a tag cut
    // off by the end and an entity that names no character stay as they were written. The byte C3
    // needs a second byte after it, so it alone is replaced and the blank behind it is kept.
    for (const Case& one : {
             Case {"a <b>bold</b> word", "a bold word"},
             Case {"one<br>two<BR/>three", "one\ntwo\nthree"},
             Case {"<p align='center'>first</p><p>second</p>", "first\nsecond"},
             Case {"<font color=\"#ff0000\" size='+2'>open <b>twice", "open twice"},
             Case {"</b>closed</font></b> <blink>unknown</blink>", "closed unknown"},
             Case {"3 < 4 && 5 > 4 <", "3 < 4 && 5 > 4 <"},
             Case {"&lt;b&gt; &amp; &quot;&apos; &#233;&#xE9; &#0; &#x; &nope; &", "<b> & \"' éé &#0; &#x; &nope; &"},
             Case {"<font size='nan' color='#12' face=>x</font", "x</font"},
             Case {"half \xC3 letter", "half \uFFFD letter"},
             Case {"", ""},
         }) {
        TextField field(ARIAL);
        field.setMarkup(one.markup);
        EXPECT_EQ(field.text(), one.text) << one.markup;
    }
}

TEST(TextField, PlainTextIsNeverMarkupAndLinksAreFoundWhereTheyLie) {
    TextField field(ARIAL, "<b>Rex</b>");
    EXPECT_EQ(field.text(), "<b>Rex</b>");
    field.setMarkup("Go <a href=\"https://example.invalid/x\"><u>here</u></a> now");
    field.setAutoSize(true);
    // At this size "Go " ends near 25 and "here" near 53, so 6 lies before the link and 34 inside
    // it. A height of 80 is below the only line.
    EXPECT_EQ(field.linkAt({6, 8}), "");
    EXPECT_EQ(field.linkAt({34, 8}), "https://example.invalid/x");
    EXPECT_EQ(field.linkAt({34, 80}), "");
}

} // namespace
