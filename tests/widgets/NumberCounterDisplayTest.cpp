/*
 * Shows numbers one after another and looks at the size and picture of the digit, which stays the
 * same object throughout.
 */
#include "widgets/NumberCounterDisplay.hpp"

#include "widgets/WidgetFixture.hpp"

struct NumberCounterDisplayTest : WidgetFixture {};

TEST_F(NumberCounterDisplayTest, LetsEachNewDigitJumpIn) {
    BitmapCacheManager::getInstance().addCategory(CACHE_EFFECTS);
    NumberCounterDisplay counter;
    const DisplayObject& digit = *dynamic_cast<Container&>(*counter.childAt(0)).childAt(0);
    // Returns the size from before the update, since one update of 30 is enough to finish the
    // jump.
    const auto come = [&](int number) {
        counter.showNumber(number);
        const double size = digit.scaleX();
        counter.update(30);
        return size;
    };
    EXPECT_LT(come(3), 1);
    EXPECT_EQ(digit.scaleX(), 1);
    // Holding the picture keeps it alive for the comparison with the next one.
    const Picture three = dynamic_cast<const BitmapDisplay&>(digit).bitmap();
    EXPECT_LT(come(2), 1);
    EXPECT_NE(dynamic_cast<const BitmapDisplay&>(digit).bitmap(), three);

    EXPECT_EQ(come(12), 1); // It has only one digit.
    EXPECT_EQ(counter.displayNumber(), 12);
    EXPECT_EQ(counter.displayHeight(), digit.height());
    EXPECT_EQ(NumberCounterDisplay(2).displayHeight(), 2 * counter.displayHeight());
}
