/*
 * Checks the display that builds a number from pictures of digits, with or without commas. The
 * helper makes pictures that all differ in size, reads the shown number back from them and checks
 * their places on the way, so each reading tests the text and the layout together.
 */
#include "drawing/BitmapNumber.hpp"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

/// Ten digits and a comma of different sizes.
struct Signs {
    std::vector<Picture> pictures;
    Signs() {
        // Digit i is 10 + i wide and 20 - i tall, and the comma at index 10 is 20 by 10. Different
        // sizes bring any mistake in spacing or alignment to light.
        for (int i = 0; i < 11; ++i) pictures.push_back(std::make_shared<Bitmap>(10 + i, 20 - i));
    }
    Frames digits() const { return std::vector(pictures.begin(), pictures.begin() + 10); }

    std::string read(const BitmapNumber& number) const {
        std::string text;
        double x = 0;
        for (int i = 0; i < number.childCount(); ++i) {
            const auto& display = dynamic_cast<const BitmapDisplay&>(*number.childAt(i));
            // Children without a picture are left over from longer numbers and take up no room.
            if (!display.bitmap()) continue;
            // A picture's place in the list is also the place of its character, so the pictures
            // themselves must be shown and not copies of them.
            text += "0123456789,"[std::ranges::find(pictures, display.bitmap()) - pictures.begin()];
            // Signs follow each other without gaps: in "05" the 5 starts at x = 10 and the total
            // width is 25. Its y is 5, so that its lower edge is at 20, the height of the tallest
            // digit.
            EXPECT_EQ(display.x(), x);
            EXPECT_EQ(display.y() + display.height(), 20) << "All stand on one line";
            x += display.width();
        }
        EXPECT_EQ(number.width(), x);
        return text;
    }
};

} // namespace

TEST(BitmapNumberTest, ShowsNumbersAsWritten) {
    const Signs signs;
    BitmapNumber plain(signs.digits()), withCommas(signs.digits(), signs.pictures[10]);
    struct Case {
        int number, minDigits;
        const char *plain, *withCommas;
    };
    // Zero still shows one digit. Padding zeros count when commas are placed, so 5 with four
    // digits reads "0,005", and a negative number shows nothing. The same two displays go through
    // all cases, which also tests going from seven digits to three.
    for (const Case& test :
         {Case {0, 0, "0", "0"}, Case {1234567, 0, "1234567", "1,234,567"}, Case {123, 0, "123", "123"},
          Case {5, 2, "05", "05"}, Case {5, 4, "0005", "0,005"}, Case {-7, 0, "", ""}}) {
        for (BitmapNumber* number : {&plain, &withCommas}) {
            number->setMinDigits(test.minDigits);
            number->setNumber(test.number);
            EXPECT_EQ(signs.read(*number), number == &plain ? test.plain : test.withCommas);
        }
    }
    // Nine pictures leave one digit without a sign, and the constructor refuses them.
    EXPECT_THROW(BitmapNumber(std::vector(signs.pictures.begin(), signs.pictures.begin() + 9)), std::logic_error);
}

TEST(BitmapNumberTest, TheSameNumberAgainChangesNothing) {
    const Signs signs;
    BitmapNumber number(signs.digits());
    number.setNumber(42);
    // The counter is shared by all display objects, so nothing else may change between the two
    // readings.
    const auto before = DisplayObject::changes();
    number.setNumber(42);
    EXPECT_EQ(DisplayObject::changes(), before);
}
