/*
 * Packs the frames of clips into pages of a fixed size and plays them back through animators.
 * Copying a clip fills the current row, then the next row, then a new page, and later clips go on
 * where the last one stopped. An animator moves a window over these pages instead of changing
 * pictures, so most checks compare windows. Frames that look the same share one place.
 */
#include "drawing/spare/AnimationSpriteSheet.hpp"

#include "drawing/SampleClip.hpp"

#include <gtest/gtest.h>

namespace {

std::vector<Pose> steps(int count) {
    std::vector<Pose> poses;
    // Each pose lies one unit further right, so no two frames are alike and none can share a
    // place.
    for (int i = 0; i < count; ++i) poses.push_back({.x = static_cast<double>(i)});
    return poses;
}

} // namespace

TEST(AnimationSpriteSheetTest, PacksFramesInRowsAndPages) {
    AnimationSpriteSheet sheet(256, 256);
    sheet.copyAnimations(*sampleClip(100, 50, 12, {{"go", 1}}, {.poses = steps(12)}), "walker", {{"go"}});
    sheet.copyAnimations(*sampleClip(100, 250, 3, {{"go", 1}}, {.poses = steps(3)}), "tall", {{"go", Loop::Yes}});
    const auto placeOf = [&](std::string_view animator, int frame) {
        // Puts the frame on a display of its own, then looks for the page whose bitmap that
        // display holds. Frames count from 1 here.
        BitmapDisplay display;
        sheet.getAnimator(animator)->setFreezeFrame(display, "go", frame);
        int page = 0;
        while (sheet.getBitmapDataSheet(page) != display.bitmap()) ++page;
        return std::pair(page, display.window());
    };
    EXPECT_EQ(placeOf("walker", 1), std::pair(0, Rect(0, 0, 100, 50)));
    EXPECT_EQ(placeOf("walker", 2), std::pair(0, Rect(100, 0, 100, 50)));
    EXPECT_EQ(placeOf("walker", 3), std::pair(0, Rect(0, 50, 100, 50)));
    // Two frames of 100 fit across 256 and five rows of 50 fit down it, so ten fill a page and the
    // eleventh opens the next. The tall clip then begins beside it, since 250 still fits below the
    // top edge.
    EXPECT_EQ(placeOf("walker", 11), std::pair(1, Rect(0, 0, 100, 50)));
    EXPECT_EQ(placeOf("tall", 1), std::pair(1, Rect(100, 0, 100, 250)));
    EXPECT_EQ(placeOf("tall", 2), std::pair(2, Rect(0, 0, 100, 250)));
    // The second frame starts at 100 and its block is moved by 1, so 101 is its first red column.
    EXPECT_EQ(sheet.getBitmapDataSheet(0)->pixel(101, 5), 0xFFFF0000);
}

TEST(AnimationSpriteSheetTest, ATallFrameInTheMiddleOfARowTakesANewPage) {
    AnimationSpriteSheet sheet(200, 100);
    sheet.copyAnimations(*sampleClip(100, 40, 4, {{"go", 1}}, {.poses = steps(4)}), "low", {{"go"}});
    sheet.copyAnimations(*sampleClip(100, 80, 1, {{"go", 1}}), "high", {{"go"}});
    // Below a row of 40 only 60 of the page's 100 are left, too little for 80.
    EXPECT_EQ(sheet.getAnimator("high")->display()->bitmap(), sheet.getBitmapDataSheet(1));
}

TEST(AnimationSpriteSheetTest, PlaysHeldFramesFromOnePlace) {
    AnimationSpriteSheet sheet(100, 100);
    const std::vector<Pose> poses {{}, {}, {}, {}, {.x = 1}, {.x = 2}};
    sheet.copyAnimations(
        *sampleClip(20, 10, 7, {{"go", 1}, {"on", 7}}, {.poses = poses}), "a", {{"go", Loop::Yes}, {"on"}});
    const auto animator = sheet.getAnimator("a");
    std::vector<double> places;
    for (int i = 0; i < 7; ++i) {
        animator->moveNext();
        places.push_back(animator->display()->window().x);
    }
    EXPECT_EQ(places, (std::vector<double> {0, 0, 0, 0, 20, 40, 0}));
    // goToFrame counts from 0, unlike setFreezeFrame, so 4 is the fifth frame, the first one that
    // moved.
    animator->goToFrame(4);
    EXPECT_EQ(animator->display()->window().x, 20);
    animator->setAnimation("on");
    animator->goToFrame(9);
    EXPECT_EQ(animator->currentFrame(), 0) << "Its only one";
    EXPECT_NE(sheet.getAnimator("a"), animator);
    EXPECT_THROW(sheet.getAnimator("b"), std::logic_error);
}

TEST(AnimationSpriteSheetTest, StepsIntoANewAnimationFromItsFirstFrame) {
    AnimationSpriteSheet sheet(100, 100);
    sheet.copyAnimations(*sampleClip(20, 10, 9, {{"go", 1}, {"on", 3}}, {.poses = steps(9)}), "a", {{"go"}, {"on"}});
    // Steps of 0.5 and 1 both show the first frame. Longer ones count on from it, so 2 leads to
    // index 2 and 3.5 to index 3, while 9 stops at the end, at 5.
    for (const auto& [step, frame] : {std::pair {0.5, 0}, {1., 0}, {2., 2}, {3.5, 3}, {9., 5}}) {
        const auto animator = sheet.getAnimator("a");
        animator->setAnimation("on");
        animator->moveNextBy(step);
        BitmapDisplay expected;
        animator->setFreezeFrame(expected, "on", frame + 1);
        EXPECT_EQ(animator->display()->window(), expected.window()) << step;
    }
}
