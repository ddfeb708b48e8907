/*
 * Follows shots from launch to hit for the different schools, and craters on the road. A test sets
 * up a Skirmish with monsters at given pixels along the road, adds a guardian with a hand-made
 * level, runs some updates and reads healths and the diary. Tiles are 32 pixels wide and the road
 * starts at x 32, so pixel 160 lies right above a guardian in column 5 of row 1. Distances are
 * chosen at the very edge of a reach, where one pixel decides.
 */
#include "battle/Skirmish.hpp"

#include <gtest/gtest.h>

namespace {

/// A level that fires only once in a test.
TowerLevel plain() {
    // Equal bounds leave no chance in the damage, so tests can expect exact losses.
    return {.attackRadius = 2, .cooldown = 100, .damageMin = 10, .damageMax = 10};
}

TowerLevel splashing() {
    TowerLevel level = plain();
    level.splashRadius = 1.5;
    level.splashDamageMin = 4;
    level.splashDamageMax = 4;
    return level;
}

// Changes a copy and returns it, so that calls can be nested to combine several effects in one
// table row. The function pointer takes lambdas that capture nothing.
TowerLevel with(TowerLevel level, void (*change)(TowerLevel&)) {
    change(level);
    return level;
}

TowerLevel lightning() {
    return with(plain(), [](TowerLevel& level) {
        // 2.5 tiles are 80 pixels. The reach halves with each hop, but not below 0.4 of the start:
        // 80, 40, 32, 32.
        level.splashRadius = 2.5;
        level.diminishAmountMin = 0.5;
        level.diminishAmountMax = 0.5;
        level.diminishFloor = 0.4;
    });
}

} // namespace

TEST(Shots, EachSchoolHitsInItsOwnWay) {
    const auto slowing = [](TowerLevel& level) {
        level.slow = 0.5;
        level.slowDuration = 2;
    };
    const auto burning = [](TowerLevel& level) {
        level.dotDamagePerSecond = 3;
        level.dotDuration = 2;
    };
    const auto deadly = [](TowerLevel& level) {
        level.splashRadius = 1.5;
        level.splashKillChance = 1;
    };
    const auto cratering = [](TowerLevel& level) {
        level.craterSize = 1;
        level.craterDuration = 5;
    };
    const auto beaming = [](TowerLevel& level) { level.streamDuration = 1; };
    const auto climbing = [](TowerLevel& level) {
        level.damageMin = 15;
        // Cuts of nine seconds lie beyond the run, so the beam stays at its first multiplier: 15
        // damage makes 2 a frame, or 60 in 30 frames.
        level.durationCut = {9, 9, 9};
        level.damageMultiplier = {1, 2, 3, 4};
    };
    const struct {
        School school;
        TowerLevel level;
        /// The target, a neighbour 48 pixels behind it, and one 49 pixels behind it.
        std::array<int, 3> losses;
        bool isNeighbourSlowed = false;
        bool isNeighbourBurning = false;
        std::size_t craters = 0;
    } CASES[] {
        {School::Myth, plain(), {10, 0, 0}},
        {School::Ice, with(splashing(), slowing), {10, 4, 0}, true},
        {School::Balance, with(splashing(), slowing), {10, 4, 0}, true},
        {School::Fire, with(splashing(), burning), {10, 4, 0}, false, true},
        {School::Sun, with(with(splashing(), burning), cratering), {10, 4, 0}, false, true, 1},
        {School::Death, with(plain(), deadly), {10, 1000, 0}},
        {School::Storm, with(plain(), beaming), {10, 0, 0}},
        {School::Dazidi, lightning(), {10, 10, 10}},
        {School::Star, with(plain(), climbing), {60, 0, 0}},
        {School::Life, plain(), {0, 0, 0}},
        {School::Moon, plain(), {0, 0, 0}},
    };
    for (const auto& test : CASES) {
        SCOPED_TRACE(schoolName(test.school));
        Skirmish fight;
        const Enemy& target = fight.monster(160);
        const Enemy& near = fight.monster(160 - 48);
        // A splash of 1.5 tiles reaches 48 pixels, so this one is just outside. Lightning still
        // strikes it, as it hops on from the neighbour one pixel away.
        const Enemy& far = fight.monster(160 - 49);
        fight.guardian(test.school, {test.level}, 5, 1);
        fight.run(30);

        EXPECT_EQ((std::array {1000 - target.health(), 1000 - near.health(), 1000 - far.health()}), test.losses);
        EXPECT_EQ(near.isSlowed(), test.isNeighbourSlowed);
        EXPECT_EQ(near.isBurning(), test.isNeighbourBurning);
        EXPECT_EQ(fight.craters.craters().size(), test.craters);
        EXPECT_EQ(fight.diary.instantKills, test.school == School::Death ? 1 : 0);
        EXPECT_EQ(target.moonTowerAffecting(), test.school == School::Moon);
    }
}

TEST(Shots, AHomingShotSharesItsStepBetweenTheAxes) {
    Skirmish fight;
    fight.monster(160 + 14 + 24);
    fight.guardian(School::Myth, {plain()}, 5, 1);
    // The step of 20 pixels is split by the distances 24 and 32: 20 * 24 / 56 gives 9 and 20 * 32
    // / 56 gives 11, where a straight line would give 12 and 16.
    fight.run(7);
    // It starts 14 pixels right of the guardian's corner, 24 left of and 32 below its target.
    EXPECT_EQ(fight.shots.activeProjectiles()[0]->position(), (Spot {192 + 14 + 9, 75 - 11}));

    fight.run(9);
    // The two distances add up to 56, so the third step of 20 arrives, two updates after the
    // first.
    EXPECT_EQ(fight.diary.hitUpdates, (std::vector {9}));
}

TEST(Shots, AHomingShotVanishesWithItsTargetAndRearmsOnlyBalanceAndSun) {
    for (const School school : {School::Myth, School::Balance, School::Sun}) {
        Skirmish fight;
        Enemy& target = fight.monster(160);
        fight.guardian(school, {plain()}, 5, 2);
        fight.run(7);
        fight.kill(target);
        fight.run(1);
        // The newcomer lives in the dead monster's object.
        const Enemy& newcomer = fight.monster(160);
        fight.run(5);

        // The old shot must not strike the newcomer, although it is found under its target's
        // address.
        EXPECT_EQ(newcomer.health(), 1000);
        EXPECT_TRUE(fight.shots.activeProjectiles().empty());
        // With a cooldown of 100 seconds, a second attack this early means that the guardian was
        // rearmed.
        EXPECT_EQ(fight.diary.attackUpdates.size(), school == School::Myth ? 1U : 2U) << schoolName(school);
    }
}

TEST(Shots, AStormBeamToTheLeftStrikesOnBothSidesOfItsLineAndBeyondItsRange) {
    Skirmish fight({"s1,r,r,d", "x,x,x,d", "s2,r,r,d", "x,x,x,d", "x,x,x,e"});
    const Enemy& above = fight.monster(0);
    const Enemy& below = fight.monster(0, 1000, {}, 2);
    const Enemy& target = fight.monster(127);
    const Enemy& aside = fight.monster(96 + 64 + 20, 1000, {}, 2);
    // The corner is 96 pixels along. The remaining 31, plus one for the step counted twice at the
    // turn, put the target 32 lower, level with the guardian.
    ASSERT_EQ(target.y(), 75);
    TowerLevel level = plain();
    level.attackRadius = 9;
    level.streamDuration = 1;
    fight.guardian(School::Storm, {level}, 12, 1);
    fight.run(60);

    EXPECT_EQ(target.health(), 990);
    // Nine tiles from column 12 end exactly at the target's x of 128. These two stand 96 pixels
    // further left, 32 above and below the line, and are still hit once.
    EXPECT_EQ(above.health(), 990);
    EXPECT_EQ(below.health(), 990);
    EXPECT_EQ(aside.health(), 1000);
    EXPECT_TRUE(fight.shots.activeProjectiles().empty());
}

TEST(Shots, AStarBeamClimbsAndBeginsAnewOnItsNextTarget) {
    Skirmish fight;
    Enemy& first = fight.monster(160);
    const Enemy& second = fight.monster(128);
    fight.guardian(
        School::Star,
        {{.attackRadius = 2, .damageMin = 15, .durationCut = {0.1, 0.2, 0.1}, .damageMultiplier = {1, 2, 3, 5}}}, 5, 1);
    fight.run(20);
    // The rises split 20 updates into 3, 7, 4 and 6, with 2, 4, 6 and 10 damage a frame.
    EXPECT_EQ(fight.diary.riseUpdates, (std::vector {4, 11, 15}));
    EXPECT_EQ(1000 - first.health(), 3 * 2 + 7 * 4 + 4 * 6 + 6 * 10);

    // Puts the target 100 pixels from the guardian's column, beyond its reach of 64.
    first.walk(100, false);
    fight.run(1);
    EXPECT_TRUE(fight.shots.activeProjectiles().empty());
    fight.run(1);
    // The new beam is back at the lowest multiplier and deals 2.
    EXPECT_EQ(second.health(), 998);
}

TEST(Shots, AStarBeamLosesNoFractionOfItsDamageWhenItChangesTargets) {
    Skirmish fight;
    Enemy& first = fight.monster(160);
    const Enemy& second = fight.monster(128);
    // It deals 0.4 a frame.
    fight.guardian(
        School::Star, {{.attackRadius = 2, .damageMin = 3, .durationCut = {9}, .damageMultiplier = {1}}}, 5, 1);
    fight.run(2);
    first.walk(100, false);
    fight.run(2);
    EXPECT_EQ(first.health(), 1000);
    // Two frames on the first monster leave 0.8 unpaid. One update passes without a beam, and the
    // next adds 0.4, so the second monster pays the full point from 1.2.
    EXPECT_EQ(second.health(), 999);
}

TEST(Shots, LightningHopsWithAShrinkingReachAndStrikesNobodyTwice) {
    Skirmish fight;
    // The gaps are 80, 40, 32 and 33: the first three just fit their hops, and the last is a pixel
    // too wide.
    for (const int pixels : {0, 80, 120, 152, 185}) fight.monster(pixels);
    fight.guardian(School::Dazidi, {lightning()}, 0, 2);
    fight.run(7 + 27 + 7);
    EXPECT_EQ(fight.shots.activeProjectiles().size(), 1U);
    fight.run(1);
    EXPECT_TRUE(fight.shots.activeProjectiles().empty());

    // The fourth hop is noted although it finds nobody new. The monster at 120 is exactly 32
    // pixels behind, within reach, but it has been struck already.
    EXPECT_EQ(fight.diary.hopRadii, (std::vector {80, 40, 32, 32}));
    std::vector<int> healths;
    for (const Enemy* enemy : fight.enemies.activeEnemies()) healths.push_back(enemy->health());
    EXPECT_EQ(healths, (std::vector {990, 990, 990, 990, 1000}));
}

TEST(Shots, LightningHopsFromWhereItsVictimDiedToAMonsterInTheSameObject) {
    Skirmish fight;
    const Enemy* victim = &fight.monster(160, 10);
    fight.guardian(School::Dazidi, {lightning()}, 5, 2);
    fight.run(7);
    const Enemy& newcomer = fight.monster(240);
    const Enemy& outOfReach = fight.monster(300);
    // The test means something only if the dead monster's object is reused, so this is required
    // first.
    ASSERT_EQ(&newcomer, victim);
    fight.run(30);

    // The newcomer is 80 pixels from where the victim died, just in reach, and having the victim's
    // address must not count as struck. The other monster is 60 further, too far for the next hop
    // of 40.
    EXPECT_EQ(newcomer.health(), 990);
    EXPECT_EQ(outOfReach.health(), 1000);
}

TEST(Shots, ACraterSlowsAMonsterWhosePictureTouchesIt) {
    // Without its rim, the crater runs from pixel 138 of the road to pixel 214. A skeleton is 42 wide.
    const struct {
        int pixels;
        double scale;
        bool isCaught;
    } CASES[] {{96, 1, true}, {95, 1, false}, {214, 1, true}, {215, 1, false}, {54, 2, true}, {105, 0.5, false}};
    // The picture's width decides: 96 + 42 = 138 touches the edge and 95 + 42 = 137 does not.
    // Doubled, 54 + 84 = 138 touches; halved, 105 + 21 = 126 falls short.
    for (const auto& [pixels, scale, isCaught] : CASES) {
        Skirmish fight;
        Enemy& enemy = fight.monster(pixels, 100, {.tileset = "skeleton", .scale = scale});
        // A slow of 0 stops a caught monster entirely, so a single step tells the two outcomes
        // apart.
        fight.craters.addCrater({32 + 160, 43}, {.slow = 0, .dotDuration = 5, .craterSize = 96, .craterDuration = 1});
        fight.craters.update(1, fight.enemies.activeEnemies());
        enemy.walk(1, false);

        EXPECT_EQ(enemy.x(), 32 + pixels + (isCaught ? 0 : 1)) << pixels;
        EXPECT_EQ(enemy.isBurning(), isCaught) << pixels;
        // The crater lasts one frame: it still acts in the update that removes it.
        EXPECT_TRUE(fight.craters.craters().empty());
    }
}
