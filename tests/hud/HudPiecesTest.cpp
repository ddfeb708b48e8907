/*
 * Checks single pieces of the display on their own, apart from a running battle. Each test builds
 * one piece, feeds it pointer events or calls its update by hand, and reads the outcome from its
 * children, its click result or the shared sound manager. Updates stand in for time here, so the
 * counts in the loops are the durations under test.
 */
#include "hud/HudFixture.hpp"

#include "hud/Megabomb.hpp"
#include "hud/MegabombEffect.hpp"
#include "hud/VolumeBar.hpp"

namespace {

using HudPieces = HudPieceFixture;

double volume() {
    return SoundManager::getInstance().backgroundVolume();
}

TEST_F(HudPieces, UnmutingGoesBackToTheVolumeBeforeOrToHalf) {
    // From 0.4 the first tap mutes and the second restores 0.4. From 0 there is nothing to
    // restore, so the first tap gives 0.75, half of the 1.5 that a drag can reach.
    for (const auto& [start, afterOneTap, afterTwo] : {std::tuple {0.4, 0., 0.4}, std::tuple {0., 0.75, 0.}}) {
        SoundManager::getInstance().setVolume(start);
        VolumeBar control(VolumeBar::Form::Mobile);
        EXPECT_EQ(findShown(control, "soundOff") != nullptr, start == 0);
        control.checkClick();
        EXPECT_EQ(volume(), afterOneTap);
        control.checkClick();
        EXPECT_EQ(volume(), afterTwo);
    }
}

TEST_F(HudPieces, TheVolumeFollowsADragAlongTheBarUntilItsRelease) {
    auto& control = stage.add<VolumeBar>(VolumeBar::Form::Bar);
    const auto volumeAt = [&](double x) {
        pointAt({x, 12});
        control.update();
        return volume();
    };
    pointAt({33, 12}); // On the rim.
    control.checkClick();
    // A click on the rim starts no drag, or this move would have set 0.75.
    EXPECT_EQ(volumeAt(71), 1);

    device.pointers().press(Pointers::MOUSE, {71, 12});
    control.checkClick();
    EXPECT_EQ(volume(), 0.75);
    EXPECT_EQ(volumeAt(0), 0);
    EXPECT_TRUE(findShown(control, "soundOff"));
    // The drag goes on beyond the end of the bar, where the volume stops at 1.5.
    EXPECT_EQ(volumeAt(300), 1.5);
    device.pointers().release(Pointers::MOUSE, {300, 12});
    EXPECT_EQ(volumeAt(71), 1.5);
}

TEST_F(HudPieces, TheGaugesCalloutWaitsForTheFullGaugeAndFadesAfterTwentySeconds) {
    Megabomb gauge;
    const Point onCallout {80, 60};
    gauge.activateCalloutText();
    for (int i = 0; i < 1000; ++i) gauge.update(1, 0.99);
    EXPECT_EQ(findShown(gauge, "hint_gauge")->alpha(), 0);
    EXPECT_FALSE(gauge.checkClicked(onCallout));

    // This makes 601 updates: twenty seconds at 30 a second, and one more. The callout must still
    // be there after the last of them.
    for (int i = 0; i <= 600; ++i) gauge.update(1, 1);
    EXPECT_TRUE(gauge.checkClicked(onCallout));
    EXPECT_EQ(findShown(gauge, "hint_gauge")->alpha(), 1);
    for (int i = 0; i < 12; ++i) gauge.update(1, 1);
    EXPECT_FALSE(gauge.checkClicked(onCallout));
    EXPECT_TRUE(gauge.checkClicked({20, 20}));
    EXPECT_EQ(soundsHeard(), 1);
}

TEST_F(HudPieces, TheFlamesSlideAtOnePaceWhateverTheStep) {
    MegabombEffect flames;
    const DisplayObject& wash = *flames.childAt(0);
    // Both steps must give equal values after equal numbers of updates. The second round also
    // shows that the flames can be lit again after they went out.
    for (const double dt : {1, 2}) {
        flames.activate(MegabombEffect::Color::Red);
        flames.update(dt);
        EXPECT_EQ(wash.alpha(), 0.05);
        for (int i = 0; i < 9; ++i) flames.update(dt);
        EXPECT_EQ(flames.ownBounds(), (Rect {0, 0, 640, 480}));
        // Ten rises of 0.05 would make 0.5, so the wash has to stop at 0.4.
        EXPECT_EQ(wash.alpha(), 0.4);

        flames.deactivate();
        for (int i = 0; i < 11; ++i) flames.update(dt);
        EXPECT_TRUE(flames.visible());
        flames.update(dt);
        EXPECT_FALSE(flames.visible());
    }
}

TEST_F(HudPieces, AHintComesAndGoesWithThreeSecondsBetween) {
    HintText hint(Hint::SelectToUpgrade);
    const auto& word = dynamic_cast<const VectorBitmapMatchMover&>(*hint.childAt(0));
    const auto frameAfter = [&](int updates) {
        for (int i = 0; i < updates; ++i) hint.update();
        return word.currentFrame();
    };
    EXPECT_EQ(frameAfter(20), 20);
    EXPECT_EQ(frameAfter(90), 20);
    EXPECT_EQ(frameAfter(20), 40);
    EXPECT_EQ(frameAfter(90), 40);
    EXPECT_EQ(frameAfter(1), 1);
    // From frame 1 it takes 19 updates to frame 20, then 90 of standing still, and the last 6 lead
    // to 26.
    EXPECT_EQ(frameAfter(115), 26);
    hint.reset();
    EXPECT_EQ(frameAfter(5), 5);
}

} // namespace
