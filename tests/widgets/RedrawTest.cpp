/*
 * Checks that widgets redrawn after a change of scale match new ones pixel by pixel. The same four
 * are made at 0.7 and redrawn at 2, then made afresh at 2.
 */
#include "base/PlayArea.hpp"
#include "drawing/IRedrawable.hpp"
#include "widgets/TextRing.hpp"
#include "widgets/WidgetFixture.hpp"
#include "widgets/panels/BarBox.hpp"
#include "widgets/panels/DropDownMessage.hpp"
#include "widgets/panels/HoverBox.hpp"

struct RedrawTest : WidgetFixture {};

TEST_F(RedrawTest, WidgetsOfOnePictureLookAsIfMadeForTheNewWindow) {
    const auto fill = [](Container& screen) {
        screen.add<BarBox>(314, 62);
        screen.add<TextRing>().setText("Picnic Meadow");
        screen.add<HoverBox>().setText("Will");
        screen.add<DropDownMessage>().activate("Welcome back!");
    };
    Container resized, fresh;
    setDisplayScale(0.7);
    fill(resized);
    // The scale has to change first, as both the redrawing and the second fill are to use 2.
    setDisplayScale(2);
    redrawAll(resized);
    fill(fresh);

    const auto pictureAt = [](const Container& screen, int index) {
        return dynamic_cast<const BitmapDisplay&>(*screen.childAt(index)).bitmap();
    };
    for (int index = 0; index < fresh.childCount(); ++index)
        EXPECT_TRUE(pictureAt(resized, index)->samePixels(*pictureAt(fresh, index))) << index;
}
