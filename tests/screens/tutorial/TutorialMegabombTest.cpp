/*
 * Tests when the prompt for a charged attack appears, hides and comes back during a battle. The
 * fixture plays from the introduction up to a nearly full gauge, and its static helpers look up
 * the current screen afresh on each use. Skipping the introduction suppresses the prompt, so a
 * test that expects it first switches the skipped flag off again.
 */
#include "battle/Battle.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/RunningGame.hpp"
#include "screens/game/Game.hpp"
#include "settings/ItemCodes.hpp"
#include "world/MapLibrary.hpp"

#include <gtest/gtest.h>

#include <string>
#include <string_view>

namespace {

constexpr std::string_view PROMPT = "TutorialMegabomb";

/// The first map in play after a skipped introduction. The gauge is nearly full, and an instant bomb and an instant
/// upgrade are in stock.
struct TutorialMegabombTest : testing::Test, RunningGame {
    TutorialMegabombTest() {
        ProjectSettings::getInstance().sessionPrizesOnly = true;
        MapLibrary::getInstance().currentMapSelection = 0;
        LoginInformation::getInstance().forceInventory(
            {{.sku = std::string(PURCHASED_CONTENT_INSTANT_BOMB), .quantity = 1},
             {.sku = std::string(PURCHASED_CONTENT_INSTANT_UPGRADE), .quantity = 1}});
        current().leaveNowFor(GAME_STATE);
        runUntil([this] { return has("gameTutorial_skip"); });
        for (const char* name : {"gameTutorial_skip", "dialog_yes", "greenDragon"}) tap(name);

        const Point freeBlock = game().zoomLayer().toStage({250, 280});
        for (int taps = 0; taps < 2; ++taps) {
            device.pointers().press(Pointers::MOUSE, freeBlock);
            device.pointers().release(Pointers::MOUSE, freeBlock);
        }
        settle();
        // From here only the battle is stepped, one unit at a time, and the loop stops as soon as
        // the charge reaches 0.99, which leaves the rest to each test.
        tap("go");
        while (attack().charge() < 0.99) game().battle().update(1);
    }

    // currentState() hands out a pointer to const, hence the const_cast. The reference form of
    // dynamic_cast throws std::bad_cast when another kind of screen is up, so a test fails there
    // and does not read a wrong object.
    static FadingScreen& current() {
        const AbstractGameState* screen = GameStateManager::getInstance().currentState();
        return dynamic_cast<FadingScreen&>(*const_cast<AbstractGameState*>(screen));
    }
    static Game& game() { return dynamic_cast<Game&>(current()); }
    static const SuperAttack& attack() { return game().battle().superAttack(); }
    static bool hasMonsters() { return !game().battle().enemies().empty(); }
};

TEST_F(TutorialMegabombTest, WhoeverSkippedTheIntroductionIsNotPrompted) {
    ASSERT_TRUE(runUntil([] { return attack().isCharged() && hasMonsters(); }));
    settle();
    EXPECT_FALSE(has(PROMPT));
}

TEST_F(TutorialMegabombTest, ItWaitsForAMonster) {
    while (!attack().isCharged() || hasMonsters()) game().battle().update(1);
    // The flag changes only once the loop has reached a charged gauge and an empty field. If a
    // monster had come while settling, the absent prompt would prove nothing.
    game().setTutorialSkipped(false);
    settle();
    ASSERT_FALSE(hasMonsters());
    EXPECT_FALSE(has(PROMPT));
    EXPECT_TRUE(runUntil([this] { return has(PROMPT); }));
    EXPECT_TRUE(hasMonsters());
}

TEST_F(TutorialMegabombTest, AnInstantBombAnswersItAtFullStrengthAndItComesOnlyOnce) {
    game().setTutorialSkipped(false);
    ASSERT_TRUE(runUntil([this] { return has(PROMPT); }));
    tap("instantBomb");
    EXPECT_EQ(attack().strength(), 1);
    EXPECT_TRUE(attack().isCharged());

    EXPECT_TRUE(runUntil([] { return !attack().isRunning(); }));
    EXPECT_FALSE(has(PROMPT));
}

TEST_F(TutorialMegabombTest, ItGivesWayWhileAGuardianIsPickedForAnInstantUpgrade) {
    game().setTutorialSkipped(false);
    ASSERT_TRUE(runUntil([this] { return has(PROMPT); }));
    tap("instantUpgrade");
    EXPECT_FALSE(has(PROMPT));
    EXPECT_TRUE(has("hint_upgrade"));

    const Point petsBlock = game().zoomLayer().toStage({250, 280});
    // This is the block that the constructor tapped. Choosing the pet there raises it to level 1
    // and brings the prompt back in place of the hint.
    device.pointers().press(Pointers::MOUSE, petsBlock);
    device.pointers().release(Pointers::MOUSE, petsBlock);
    settle();
    EXPECT_EQ(game().battle().petTower()->level(), 1);
    EXPECT_TRUE(has(PROMPT));
    EXPECT_FALSE(has("hint_upgrade"));
}

// The corner buttons are hidden meanwhile, so nobody could resume a paused game.
TEST_F(TutorialMegabombTest, AnotherWindowDoesNotPauseTheGameUnderIt) {
    game().setTutorialSkipped(false);
    ASSERT_TRUE(runUntil([this] { return has(PROMPT); }));
    device.setHasKeyboard(false);
    settle();
    EXPECT_FALSE(has("exit"));
    tap("hint_gauge");
    EXPECT_TRUE(attack().isRunning());
}

TEST_F(TutorialMegabombTest, ItWaitsForARunningAttackWhichWouldLockTheGauge) {
    game().setTutorialSkipped(false);
    // The bomb is used before the prompt has appeared. The tap on the gauge at the end shows that
    // it reacts by then, because the prompt goes.
    tap("instantBomb");
    ASSERT_TRUE(attack().isCharged());
    ASSERT_TRUE(runUntil([this] { return has(PROMPT); }));
    settle();
    tap("hint_gauge");
    EXPECT_FALSE(has(PROMPT));
}

} // namespace
