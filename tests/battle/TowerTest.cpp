/*
 * Pins down the timing, reach and target choice of guardians by running short fights in a Skirmish
 * and reading its diary. The diary stamps events with the number of the update, counted from 1.
 * The expected lists are therefore updates and not frames: at dt 2 one update covers two frames.
 */
#include "battle/Skirmish.hpp"

#include <gtest/gtest.h>

namespace {

const TowerLevel SHOOTER {.cost = 10, .buildTime = 1, .attackRadius = 2, .cooldown = 1, .damageMin = 1, .damageMax = 1};

// The amount multiplies the wait between attacks, so lower is stronger: 0.8 turns 30 frames into
// 24, and 1 changes nothing.
TowerLevel booster(double amount) {
    return {.buildTime = 1, .attackRadius = 1.9, .boostAmount = amount};
}

} // namespace

TEST(Tower, ShootsSevenFramesAfterEachAttackBegins) {
    const struct {
        double dt;
        double boost;
        std::vector<int> attacks;
        std::vector<int> shots;
    } CASES[] {
        {1, 1, {1, 30, 60}, {7, 36, 66}},
        {2, 1, {1, 15, 30}, {4, 17, 33}},
        {1, 0.8, {1, 18, 42, 66}, {7, 24, 48}},
    };
    // In the last case the attack of update 66 has no shot in the list: it would leave at 72,
    // after the 70 updates are over.
    for (const auto& [dt, boost, attacks, shots] : CASES) {
        Skirmish fight;
        fight.monster(160);
        fight.guardian(School::Myth, {SHOOTER}, 5, 1);
        fight.guardian(School::Life, {booster(boost)}, 6, 1);
        fight.run(static_cast<int>(70 / dt), dt);

        EXPECT_EQ(fight.diary.attackUpdates, attacks) << dt << ' ' << boost;
        EXPECT_EQ(fight.diary.launchUpdates, shots) << dt << ' ' << boost;
    }
}

TEST(Tower, SavesUpNoMoreThanOneAttackAndShowsItFrameByFrame) {
    Skirmish fight;
    const Tower& tower = fight.guardian(School::Myth, {SHOOTER}, 5, 1);
    // A hundred idle updates save up one attack: it starts in update 101, and the next waits until
    // 130, as if the guardian were new.
    fight.run(100);
    fight.monster(160 + 16);
    for (int frame = 0; frame < 13; ++frame) {
        fight.run(1);
        EXPECT_EQ(tower.attackFrame(), frame);
    }
    fight.run(1);
    EXPECT_EQ(tower.attackFrame(), std::nullopt);
    EXPECT_EQ(tower.facing(), Facing::Right);

    fight.run(20);
    EXPECT_EQ(fight.diary.attackUpdates, (std::vector {101, 130}));
}

TEST(Tower, PicksItsTargetByItsRuleAndBreaksTiesByAge) {
    // Oldest first. The first two stand on one tile, the last two on the tile before it.
    const struct {
        int pixels;
        int health;
    } MONSTERS[] {{170, 9}, {165, 5}, {140, 9}, {135, 5}};
    const struct {
        AttackType type;
        int pixels;
    } CASES[] {{AttackType::First, 165}, {AttackType::Last, 135}, {AttackType::Strong, 170}, {AttackType::Weak, 165}};
    // First and Last compare tiles, and the younger monster of a tile wins: 165 over 170, 135 over
    // 140. Strong and Weak compare health, and there the older wins: 170 over 140, 165 over 135.
    for (const auto& [type, pixels] : CASES) {
        Skirmish fight;
        for (const auto& monster : MONSTERS) fight.monster(monster.pixels, monster.health);
        fight.guardian(School::Myth, {SHOOTER}, 5, 1, type);
        fight.run(7);
        EXPECT_EQ(fight.diary.launchAims.at(0).x, 32 + pixels) << static_cast<int>(type);
    }
}

TEST(Tower, ReachesATenthOfATileBeyondItsCircleAndThePetATileMoreFromItsMiddle) {
    Skirmish fight({"s,r,r,r,r,r,r,e"});
    const Tower& guardian = fight.guardian(School::Myth, {SHOOTER}, 8, 0);
    // Two tiles of 32 pixels and a tenth of a tile make 67.2, so 67 is inside and 68 is not.
    EXPECT_TRUE(guardian.isEnemyInRange(fight.monster(256 - 67)));
    EXPECT_FALSE(guardian.isEnemyInRange(fight.monster(256 - 68)));

    // The middle of the block lies at pixel 160 and 64 below the road: 99.2 pixels reach 75.8 to each side.
    fight.towers.addPetTower(fight.schools.back(), *fight.map.getGridSpot(4, 1), {});
    EXPECT_TRUE(fight.towers.petTower()->isEnemyInRange(fight.monster(160 - 75)));
    EXPECT_FALSE(fight.towers.petTower()->isEnemyInRange(fight.monster(160 - 76)));
}

TEST(Tower, AShotWhoseTargetDiesFirstGoesToAnotherOrIsLost) {
    Skirmish fight;
    Enemy& first = fight.monster(170);
    Enemy& second = fight.monster(140);
    fight.guardian(School::Myth, {SHOOTER}, 5, 1);
    // The attack of update 1 launches at 7, so after the death at 3 it can still aim at the second
    // monster. The attack of update 30 would launch at 36, but its target dies at 32 and nobody
    // else is there. The monster added at 37 has to wait for the attack of update 60.
    fight.run(3);
    fight.kill(first);
    fight.run(29);
    fight.kill(second);
    fight.run(5);
    fight.monster(160);
    fight.run(25);

    EXPECT_EQ(fight.diary.attackUpdates, (std::vector {1, 30, 60}));
    EXPECT_EQ(fight.diary.launchAims, (std::vector<Spot> {{32 + 140, 43}}));
}

TEST(Tower, BuildsByFramesAndAppearsByUpdates) {
    for (const int dt : {1, 2}) {
        Skirmish fight;
        fight.monster(160);
        Tower& tower = fight.guardian(School::Myth, {SHOOTER, SHOOTER}, 5, 1);
        tower.upgrade();
        fight.run(30 / dt - 1, dt);
        EXPECT_TRUE(tower.building());
        fight.run(10, dt);
        // Building takes 30 frames, which is 30 or 15 updates, but the 7 updates after it do not
        // depend on dt. The attack follows in the next one: update 38 or 23.
        EXPECT_EQ(fight.diary.attackUpdates, (std::vector {30 / dt + 7 + 1}));
    }
}

TEST(Tower, TheBestLifeGuardianInRangeCountsUnlessItIsBeingBuilt) {
    Skirmish fight;
    const Tower& near = fight.guardian(School::Myth, {SHOOTER}, 5, 2);
    const Tower& onTheEdge = fight.guardian(School::Myth, {SHOOTER}, 8, 2);
    Tower& better = fight.guardian(School::Life, {booster(0.8), booster(0.5)}, 6, 2);
    Tower& worse = fight.guardian(School::Life, {booster(0.9)}, 4, 2);
    EXPECT_EQ(near.boost(), 0.8);
    EXPECT_EQ(onTheEdge.boost(), 1);

    better.upgrade();
    EXPECT_EQ(near.boost(), 0.9);
    // 30 updates of building and 7 of appearing must pass before the 0.5 of the second level
    // counts.
    fight.run(30 + 7);
    EXPECT_EQ(near.boost(), 0.5);
    fight.towers.moveTower(better, *fight.map.getGridSpot(9, 2));
    EXPECT_EQ(onTheEdge.boost(), 0.5);
    fight.towers.removeTower(worse);
    EXPECT_EQ(near.boost(), 1);
}

TEST(Tower, TheHighestMoonGuardianInRangePaysAndOfEqualsTheLatest) {
    Skirmish fight;
    const Enemy& enemy = fight.monster(160);
    const std::vector<TowerLevel> levels(3, {.attackRadius = 2});
    Tower& early = fight.guardian(School::Moon, levels, 4, 1);
    const Tower& late = fight.guardian(School::Moon, levels, 6, 1);
    // This one has a higher level but stands too far away, so it must not be chosen.
    fight.guardian(School::Moon, levels, 12, 1).instantUpgrade();
    EXPECT_EQ(fight.towers.findMoonTowerBooster(enemy), &late);
    early.instantUpgrade();
    EXPECT_EQ(fight.towers.findMoonTowerBooster(enemy), &early);
}

TEST(Tower, ARemovedGuardianTakesItsShotsAlongAndLeavesNoAttackBehind) {
    Skirmish fight;
    const Enemy& enemy = fight.monster(160);
    Tower& tower = fight.guardian(School::Myth, {SHOOTER}, 5, 2);
    fight.run(7);
    fight.towers.removeTower(tower);
    fight.guardian(School::Life, {booster(1)}, 5, 2);
    // The shot left in update 7. Had it or its attack survived, the monster would lose health
    // within these updates.
    fight.run(30);
    EXPECT_EQ(enemy.health(), 1000);
}
