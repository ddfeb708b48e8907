/*
 * Drives the confetti and a balloon of the level-up dialog by hand, one update for each frame, so
 * that their timing can be checked without waiting.
 */
#include "screens/rewards/training/PetLevelChangeDialog.hpp"

#include "screens/RunningGame.hpp"

namespace {

TEST(PetLevelChangeDialog, ConfettiStaysForTwoSecondsAndFadesForFour) {
    RunningGame game;
    LevelUpConfetti confetti;
    const auto update = [&](int times) {
        for (int i = 0; i < times; ++i) confetti.update(1);
    };
    update(5);
    EXPECT_EQ(confetti.y(), 0) << "it falls only after the burst";
    update(55);
    EXPECT_EQ(confetti.alpha(), 1);
    EXPECT_GT(confetti.y(), 90);
    // At 30 frames a second the confetti stays for 60 updates and fades for 120. After 120 updates
    // in all, half of the fade is over and alpha is .5; the 181st lies past the end.
    update(60);
    EXPECT_EQ(confetti.alpha(), .5);
    update(61);
    EXPECT_FALSE(confetti.visible());
}

TEST(PetLevelChangeDialog, ATappedBalloonPopsAndRisesAgainFromBelow) {
    RunningGame game;
    auto& balloon = game.device.stage().add<LevelUpBalloon>(LevelUpBalloon::Side::Left);
    EXPECT_GE(balloon.y(), PLAY_HEIGHT);
    while (balloon.y() > 200) balloon.update(1);

    const Point middle = balloon.toStage({17, 20});
    game.device.pointers().press(Pointers::MOUSE, middle);
    game.device.pointers().release(Pointers::MOUSE, middle);
    const double poppedAt = balloon.y();
    // The popped balloon stays where it was hit for six updates; the seventh puts it back below
    // the play area.
    for (int i = 0; i < 6; ++i) balloon.update(1);
    EXPECT_FALSE(balloon.isRising());
    EXPECT_EQ(balloon.y(), poppedAt);

    balloon.update(1);
    EXPECT_TRUE(balloon.isRising());
    EXPECT_GE(balloon.y(), PLAY_HEIGHT);
}

} // namespace
