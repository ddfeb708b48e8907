/*
 * Builds a small four-frame clip in code and checks how a Clip steps through its frames, poses its
 * named child and paints. sample() makes a fresh definition for each test, so no test sees
 * another's changes. A frame change writes the pose of that frame into the child, and draw() then
 * renders the clip as it stands, so the order of frame changes, edits and draws matters.
 */
#include "platform/display/Clip.hpp"

#include "platform/display/BitmapDisplay.hpp"
#include "platform/painting/Draw.hpp"

#include <gtest/gtest.h>

namespace {

std::shared_ptr<VectorPart> square(double size, std::uint32_t rgb) {
    auto outline = std::make_shared<Outline>();
    outline->addRectangle({0, 0, size, size});
    auto part = std::make_shared<VectorPart>();
    part->shape = std::make_shared<VectorShape>(VectorShape {.outline = outline, .fill = Paint::flat(rgb)});
    return part;
}

/// A red ground, a green "hat" that moves by 2 a frame and is gone in the last one, and a blue spot above it.
std::shared_ptr<const ClipDefinition> sample() {
    // Four poses for four frames, counted from 1: frame 2 takes the second pose, x = 2.
    auto hat = square(4, 0x00FF00);
    hat->name = "hat";
    hat->motion = std::make_shared<Motion>(
        Motion {.poses = {{.x = 0}, {.x = 2}, {.x = 4, .rotation = 90}, {.x = 6, .opacity = 0}}});
    auto drawing = std::make_shared<VectorPart>();
    // The ground is 20 wide in a clip of 10, so a width of 10 proves the cut.
    drawing->parts = {square(20, 0xFF0000), hat, square(1, 0x0000FF)};
    ClipDefinition definition {
        .name = "sample", .width = 10, .height = 10, .frameCount = 4, .labels = {{"rest", 1}, {"end", 4}}};
    definition.drawing = drawing;
    return std::make_shared<const ClipDefinition>(definition);
}

TEST(Clip, GoesToFramesAndLabels) {
    Clip clip(sample());
    EXPECT_EQ(clip.frame(), 1);
    EXPECT_EQ(clip.label(), "rest");
    clip.nextFrame();
    EXPECT_EQ(clip.label(), "") << "it belongs to one frame";
    EXPECT_THROW(clip.goToLabel("dance"), std::out_of_range);
    EXPECT_EQ(clip.frame(), 2);
    clip.goToLabel("end");
    // Already at frame 4 of 4, so the step goes nowhere. Likewise -3 below ends at frame 1.
    clip.nextFrame();
    EXPECT_EQ(clip.frame(), 4);
    clip.goToFrame(-3);
    EXPECT_EQ(clip.frame(), 1);
    EXPECT_EQ(clip.width(), 10) << "what lies outside is cut off";
    EXPECT_EQ(draw(clip)->pixelWidth(), 10);
}

TEST(Clip, ANamedChildIsTheSameObjectInEveryFrame) {
    Clip clip(sample());
    const auto hat = clip.childNamed("hat");
    ASSERT_TRUE(hat);
    EXPECT_EQ(hat->x(), 0);
    clip.nextFrame();
    EXPECT_EQ(hat->x(), 2);
    hat->setX(5); // Stays until the frame changes.
    // With x at 5 the hat covers 5 to 9; the pose's own x of 2 would end at 6 and leave red here.
    EXPECT_EQ(draw(clip)->pixel(8, 2), 0xFF00FF00);
    // Going to the frame already shown is no change, so the 5 survives.
    clip.goToFrame(2);
    EXPECT_EQ(hat->x(), 5);
    clip.nextFrame();
    EXPECT_EQ(hat->x(), 4);
    EXPECT_EQ(hat->rotation(), 90);
    clip.nextFrame();
    EXPECT_EQ(hat->alpha(), 0);
    EXPECT_EQ(clip.childNamed("hat"), hat);
}

TEST(Clip, PaintsItsPartsInOrderAndWhatIsAddedOnTop) {
    Clip clip(sample());
    EXPECT_EQ(draw(clip)->pixel(0, 0), 0xFF0000FF);
    EXPECT_EQ(draw(clip)->pixel(2, 2), 0xFF00FF00);
    EXPECT_EQ(draw(clip)->pixel(9, 9), 0xFFFF0000);

    auto& badge = clip.add<BitmapDisplay>(std::make_shared<Bitmap>(3, 3, 1, 0xFFFFFFFF));
    badge.setPosition(9, 0); // Not cut off.
    EXPECT_EQ(clip.width(), 12);
    EXPECT_EQ(draw(clip)->pixel(11, 2), 0xFFFFFFFF);
    clip.goToLabel("end");
    EXPECT_EQ(draw(clip)->pixel(2, 2), 0xFFFF0000);
}

} // namespace
