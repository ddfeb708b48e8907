/*
 * Tests a single monster: what a hit takes from it, how slowing and burning run on, and how it
 * follows its road. Hits go in through damage, which also sets the statuses; updateStatus then
 * ages them and walk uses the resulting pace, so frames have to run both in that order. Unslowed,
 * the Skirmish's monster covers one pixel a frame.
 */
#include "battle/Skirmish.hpp"

#include <gtest/gtest.h>

#include <set>

namespace {

/// Lets a monster live for some frames, and returns how far it came along a level road.
int live(Enemy& enemy, int frames) {
    const int start = enemy.x();
    for (int frame = 0; frame < frames; ++frame) {
        enemy.updateStatus(1);
        enemy.walk(1, false);
    }
    return enemy.x() - start;
}

} // namespace

TEST(Enemy, LosesItsMultipleOfTheDamageRoundedHalfUp) {
    const struct {
        int damage;
        double multiplier;
        int loss;
    } CASES[] {{5, 1.5, 8}, {5, 0.5, 3}, {1, 0.4, 0}, {50, 0, 0}};
    // 5 * 1.5 = 7.5 costs 8 and 5 * 0.5 = 2.5 costs 3, while 0.4 is rounded away.
    for (const auto& [damage, multiplier, loss] : CASES) {
        Skirmish fight;
        Enemy& enemy = fight.monster(0, 100, taking(School::Fire, multiplier));
        enemy.damage({.school = School::Fire, .damage = damage});
        EXPECT_EQ(enemy.health(), 100 - loss) << damage << " x " << multiplier;
    }
}

TEST(Enemy, AWeakerSlowKeepsTheFactorButSetsTheTime) {
    Skirmish fight;
    Enemy& enemy = fight.monster(0, 100, taking(School::Ice, 2));
    enemy.damage({.school = School::Ice, .slow = 0.5, .slowDuration = 50});
    // Being doubly sensitive to ice turns the factor 0.5 into a quarter of the pace: 40 frames
    // make 10 pixels.
    EXPECT_EQ(live(enemy, 40), 10);

    enemy.damage({.school = School::Balance, .slow = 0.9, .slowDuration = 9});
    // Ten frames of the first slow were left. The weaker hit shortens them to 9 but leaves the
    // quarter pace, and the ninth status update ends it before that frame's step.
    EXPECT_EQ(live(enemy, 8), 2);
    EXPECT_EQ(live(enemy, 8), 8);
    EXPECT_FALSE(enemy.isSlowed());
}

TEST(Enemy, ABurnKeepsItsStrengthForTheNextOne) {
    Skirmish fight;
    Enemy& enemy = fight.monster(0, 100);
    enemy.damage({.school = School::Fire, .dotDamage = 2, .dotDuration = 5});
    live(enemy, 20);
    EXPECT_EQ(enemy.health(), 90);
    EXPECT_FALSE(enemy.isBurning());

    enemy.damage({.school = School::Fire, .dotDamage = 0.1, .dotDuration = 3});
    live(enemy, 20);
    // The new burn brings 0.1 but deals the earlier 2 for its three frames: 90 - 6 = 84.
    EXPECT_EQ(enemy.health(), 84);
}

TEST(Enemy, AHitWhoseStatusLastsNoFrameLeavesRunningOnesAlone) {
    Skirmish fight;
    Enemy& enemy = fight.monster(0, 100, taking(School::Death, 0));
    enemy.damage({.school = School::Ice, .slow = 0.5, .slowDuration = 50, .dotDamage = 2, .dotDuration = 50});
    // With a multiplier of 0 against Death, this hit changes nothing, not even by its certain
    // instant kill.
    enemy.damage(
        {.school = School::Death,
         .slow = 0.1,
         .slowDuration = 9,
         .dotDamage = 9,
         .dotDuration = 9,
         .instantKillChance = 1});
    enemy.damage({.school = School::Sun, .slow = 0.1});

    // Half pace for ten frames and a burn of 2 a frame are both still those of the first hit.
    EXPECT_EQ(live(enemy, 10), 5);
    EXPECT_EQ(enemy.health(), 80);
}

TEST(Enemy, CoversItsStepTwiceOnlyWhenItTurnsOntoAnUprightRoad) {
    Skirmish fight({"s,d", "x,r,r,e"});
    Enemy& enemy = fight.monster(30);
    enemy.walk(5, false);
    // Two pixels reach the corner at 64. The other three go down the road, and the full five are
    // added again.
    EXPECT_EQ(enemy.position(), (Spot {64, 43 + 3 + 5}));
    EXPECT_EQ(enemy.row(), 0);

    enemy.walk(30, false);
    // Here 24 pixels reach row 1 and the remaining 6 go right, without a second helping.
    EXPECT_EQ(enemy.position(), (Spot {64 + 6, 75}));
    EXPECT_EQ(enemy.row(), 1);
    EXPECT_EQ(enemy.facing(), Facing::Right);

    enemy.walk(500, false);
    EXPECT_EQ(enemy.position(), (Spot {128, 75}));
    EXPECT_TRUE(enemy.isLeaving());
}

TEST(Enemy, TakesTheDoorAndTheBranchItIsGivenOrElseAny) {
    const auto rowsTaken = [](int door, int branch, int pixels) {
        Skirmish fight({"s1,r,c,r1,d", "x,x,d2,x,d", "s2,r,r,r,r,e"});
        std::set<int> rows;
        // Thirty monsters make it all but sure that a random choice shows both rows.
        for (int count = 0; count < 30; ++count) rows.insert(fight.monster(pixels, 1, {}, door, branch).row());
        return rows;
    };
    EXPECT_EQ(rowsTaken(2, 0, 0), (std::set {2}));
    EXPECT_EQ(rowsTaken(0, 0, 0), (std::set {0, 2}));
    // There is no door 3, so it counts like 0, which leaves the choice open; branch 3 below does
    // the same. At 100 pixels a monster is 36 past the fork.
    EXPECT_EQ(rowsTaken(3, 0, 0), (std::set {0, 2}));
    EXPECT_EQ(rowsTaken(1, 1, 100), (std::set {0}));
    EXPECT_EQ(rowsTaken(1, 2, 100), (std::set {1}));
    EXPECT_EQ(rowsTaken(1, 3, 100), (std::set {0, 1}));
}
