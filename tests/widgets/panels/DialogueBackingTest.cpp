/*
 * Follows a panel as it grows and shrinks and then checks its border. The size comes from a table
 * of steps, and update moves along it by the offset given, up after display and down after remove.
 * The picture is hidden at the first step and stays centred at the others.
 */
#include "widgets/panels/DialogueBacking.hpp"

#include "settings/ProjectSettings.hpp"
#include "widgets/WidgetFixture.hpp"

namespace {

struct DialogueBackingTest : WidgetFixture {
    DialogueBacking panel {200, 100};
    const BitmapDisplay& picture = dynamic_cast<const BitmapDisplay&>(*panel.childAt(0));

    double sizeAfter(double offset) { // 0 while it is hidden.
        panel.update(offset);
        return picture.visible() ? picture.scaleX() : 0;
    }
};

} // namespace

TEST_F(DialogueBackingTest, GrowsAndShrinksInTenSteps) {
    // The first update only reaches the hidden step, and the last two both show the full size.
    const std::vector SIZES {0., 0.025, 0.2, 0.44, 0.64, 0.79, 0.89, 0.95, 0.98, 1., 1.};
    panel.display();
    for (const double size : SIZES) EXPECT_EQ(sizeAfter(1), size);
    EXPECT_EQ(panel.currentFrame(), panel.totalFrames());
    panel.remove();
    // Shrinking starts one step below the full size, at 0.98, and needs nine updates.
    for (int i = 8; i >= 0; --i) EXPECT_EQ(sizeAfter(1), SIZES[static_cast<std::size_t>(i)]);
    EXPECT_EQ(panel.currentFrame(), 1);
}

TEST_F(DialogueBackingTest, TurnsRoundOnItsWayAndStaysInTheMiddle) {
    panel.display();
    // Five updates reach 0.64, so one step back gives 0.44. The margins are then (200 - 88) / 2 =
    // 56 and (100 - 44) / 2 = 28.
    sizeAfter(5);
    panel.remove();
    EXPECT_EQ(sizeAfter(1), 0.44);
    EXPECT_DOUBLE_EQ(picture.x(), 56);
    EXPECT_DOUBLE_EQ(picture.y(), 28);
    panel.display();
    EXPECT_EQ(sizeAfter(3), 0.89);
    EXPECT_EQ(sizeAfter(300), 1);
    // After a reset it grows again from the start without a call of display.
    panel.reset();
    EXPECT_EQ(sizeAfter(0), 0);
    EXPECT_EQ(sizeAfter(2), 0.2);

    DialogueBacking other(200, 100);
    other.displayOpen();
    EXPECT_EQ(other.childAt(0)->scaleX(), 1);
    other.update(1);
    EXPECT_EQ(other.childAt(0)->scaleX(), 0.98);
}

TEST_F(DialogueBackingTest, HasABorderOfItsColourAtEverySize) {
    ProjectSettings::getInstance().setProjectScale(2);
    DialogueBackingGold gold(200, 100);
    for (DialogueBacking* backing : {&panel, static_cast<DialogueBacking*>(&gold)}) {
        const std::uint32_t border = backing == &gold ? 0xFFFFA402 : 0xFF65989C;
        backing->displayOpen();
        // The panel was built before the scale was set, so its picture has to be drawn anew: 150
        // by 90 units become 300 by 180 pixels.
        backing->resize(150, 90);
        const Picture shown = dynamic_cast<const BitmapDisplay&>(*backing->childAt(0)).bitmap();
        EXPECT_EQ(shown->pixelWidth(), 300);
        EXPECT_EQ(shown->pixelHeight(), 180);
        EXPECT_EQ(shown->pixel(0, 0), 0u); // Round corners.
        for (const Point place : {Point {150, 0}, {150, 7}, {150, 179}, {0, 90}, {299, 90}})
            EXPECT_EQ(shown->pixel(static_cast<int>(place.x), static_cast<int>(place.y)), border);
        // Row 7 is still border and row 9 is already the white inside.
        EXPECT_EQ(shown->pixel(150, 9), 0xFFFFFFFF);
    }
}
