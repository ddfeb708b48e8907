/*
 * Lets a mover follow one named child of a clip and checks that its place, turn, opacity and scale
 * agree with the child's poses. The animation's current frame decides the pose; the picture, its
 * density and the enlargement factors decide the size on the display. The picture can be the
 * child's own drawing, another one set later, or none.
 */
#include "drawing/animation/VectorBitmapMatchMover.hpp"

#include "drawing/SampleClip.hpp"
#include "drawing/animation/MatchMoverAnimationInfo.hpp"

#include <gtest/gtest.h>

namespace {

std::shared_ptr<Clip> flight() {
    const std::vector<Pose> poses {
        {.x = 10.7, .y = -3.5}, {.x = 20, .rotation = 90, .opacity = 0.5}, {.x = 30, .scaleX = 2, .scaleY = 3}};
    // The first animation has frames 1 and 2, the second only frame 3.
    return sampleClip(100, 100, 3, {{"fly", 1}, {"land", 3}}, {.width = 12, .height = 8, .poses = poses});
}

const std::vector<AnimationName> FLIGHT {{"fly"}, {"land"}};

} // namespace

TEST(VectorBitmapMatchMoverTest, RepeatsWhatTheChildDoes) {
    const auto clip = flight();
    const VectorBitmapMatchMover first(*clip, "block", {}, FLIGHT);
    const auto mover = first.clone();
    EXPECT_EQ(mover->bitmapData(), first.bitmapData());

    const DisplayObject& shown = *mover->childAt(0);
    EXPECT_EQ(Point(shown.x(), shown.y()), Point(10, -3)); // Whole pixels, toward zero.
    // The first whole step shows frame 1, the second frame 2, which is turned by 90 degrees.
    mover->moveNextBy(2);
    EXPECT_DOUBLE_EQ(shown.rotation(), 90);
    EXPECT_EQ(shown.alpha(), 0.5);
    mover->setAnimation("land");
    mover->moveNext();
    EXPECT_EQ(Point(shown.x(), shown.scaleY()), Point(30, 3));
    EXPECT_EQ(shown.width(), 24);

    EXPECT_THROW(VectorBitmapMatchMover(*clip, "nobody", {}, FLIGHT), std::logic_error);
}

TEST(VectorBitmapMatchMoverTest, GoesAsMuchFurtherAsItIsEnlarged) {
    const VectorBitmapMatchMover mover(*flight(), "block", {.density = 2, .factor = 3, .factorX = 2}, FLIGHT);
    const DisplayObject& shown = *mover.childAt(0);
    // 10.7 × 3 = 32.1 is cut to 32, while -3.5 × 3 = -10.5 stays, because density 2 allows half
    // units. The extra factorX widens the picture, 12 × 3 × 2 = 72, but does not move it further.
    EXPECT_EQ(Point(shown.x(), shown.y()), Point(32, -10.5));
    EXPECT_EQ(Point(shown.width(), shown.height()), Point(72, 24));
}

TEST(VectorBitmapMatchMoverTest, CarriesItsOwnDrawingOrAnotherPicture) {
    const auto clip = flight();
    VectorBitmapMatchMover mover(*clip, "block", {.density = 2, .factorX = 1.5}, FLIGHT);
    // 12 × 1.5 × 2 = 36 pixels, shown as 18 units at density 2.
    EXPECT_EQ(mover.bitmapData()->pixelWidth(), 36);
    EXPECT_EQ(mover.bitmapData()->pixel(35, 15), 0xFFFF0000);
    EXPECT_EQ(Point(mover.displayWidth(), mover.displayHeight()), Point(18, 8));

    mover.setBitmapData(std::make_shared<Bitmap>(200, 100, 2));
    EXPECT_EQ(Point(mover.displayWidth(), mover.displayHeight()), Point(100, 50));
    EXPECT_EQ(mover.clone()->displayWidth(), 100);

    const VectorBitmapMatchMover empty(*clip, "block", {}, FLIGHT, nullptr);
    EXPECT_EQ(empty.bitmapData(), nullptr);
}

TEST(VectorBitmapMatchMoverTest, MayBeDroppedWhenItTellsOfItsEnd) {
    const auto clip = flight();
    auto mover = std::make_shared<VectorBitmapMatchMover>(*clip, "block", DrawOptions {}, FLIGHT);
    int ends = 0;
    // The listener drops the test's only reference while moveNextBy is still running, so the mover
    // may not touch itself after telling its end unless something else keeps it alive.
    const Listening listening = mover->on(VectorBitmapMatchMover::ANIMATION_COMPLETE, [&] {
        ++ends;
        mover.reset();
    });
    mover->moveNextBy(10);
    EXPECT_EQ(ends, 1);
}

TEST(MatchMoverAnimationInfoTest, ComparesAllButWhetherItIsVisible) {
    const MatchMoverAnimationInfo one {"star", true, Matrix::rotation(30), 0.5, 2};
    MatchMoverAnimationInfo other = one;
    other.visible = false;
    EXPECT_TRUE(one.isSameAnimationInfo(other));
    other.transformMatrix.tx = 1;
    EXPECT_FALSE(one.isSameAnimationInfo(other));
}
