/*
 * Checks how caption and icon are lined up and that displays of the same size share their icon's
 * pictures.
 */
#include "widgets/panels/LoadingDisplay.hpp"

#include "widgets/WidgetFixture.hpp"

struct LoadingDisplayTest : WidgetFixture {};

TEST_F(LoadingDisplayTest, CentresItsCaptionOverTheIcon) {
    LoadingDisplay loading;
    const DisplayObject &caption = *loading.childAt(0), &icon = *loading.childAt(1);
    for (const char* text : {"...", "Connecting to the server"}) {
        loading.setText(text);
        // The wider of the two begins at 0 and the other is centred on it, so a short caption
        // moves itself and a long one moves the icon.
        EXPECT_EQ(std::min(caption.x(), icon.x()), 0);
        EXPECT_DOUBLE_EQ(caption.x() + caption.width() / 2, icon.x() + icon.width() / 2);
        EXPECT_EQ(icon.y(), caption.height() + 10);
    }
    EXPECT_GT(icon.x(), 50);
    const double width = loading.width();
    loading.setTextColor(0xFFFFFF);
    EXPECT_EQ(loading.width(), width);
}

TEST_F(LoadingDisplayTest, SharesTheFramesOfItsIcon) {
    LoadingDisplay one, other, small(0.5);
    const auto frame = [](const LoadingDisplay& loading) {
        return dynamic_cast<const BitmapDisplay&>(*loading.childAt(1)).bitmap();
    };
    // Equal pointers: the frames are not drawn again for each display.
    EXPECT_EQ(frame(one), frame(other));
    EXPECT_EQ(frame(small)->width() * 2, frame(one)->width());
    const Picture first = frame(one);
    for (int i = 0; i < 12; ++i) one.update();
    EXPECT_NE(frame(one), first);
}
