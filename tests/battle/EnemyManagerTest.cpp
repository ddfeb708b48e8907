/*
 * Tests how EnemyManager fills a wave, spaces its monsters and spreads a chained kill. The tests
 * drive the manager inside a Skirmish, by launching a wave and updating it, or by placing monsters
 * and damaging one.
 */
#include "battle/Skirmish.hpp"

#include <gtest/gtest.h>

#include <set>

TEST(EnemyManager, DrawsTheFewestMonstersThatReachTheStrength) {
    const struct {
        double challenge;
        int strength;
        std::size_t monsters;
    } CASES[] {{1, 4, 4}, {1.5, 4, 3}, {999999, 4, 1}, {1, 0, 1}};
    // At 1.5 each, two monsters make 3 and three make 4.5, so a strength of 4 takes three. Even a
    // strength of 0 brings one.
    for (const auto& [challenge, strength, monsters] : CASES) {
        Skirmish fight;
        const EnemyDefinition kind {.speed = 100, .health = 1, .challenge = challenge};
        const EnemyWave wave {.pool = {{.enemy = &kind}}};
        fight.enemies.launchWave(wave, strength);

        std::set<int> ids;
        while (!fight.enemies.isWaveOver()) {
            // Ids are collected because monsters leave while others are still to come, so no
            // single count shows the wave.
            for (const Enemy* enemy : fight.enemies.activeEnemies()) ids.insert(enemy->id());
            fight.enemies.update(1, false);
        }
        EXPECT_EQ(ids.size(), monsters) << challenge << " into " << strength;
    }
}

TEST(EnemyManager, AMonsterComesWhenTheOneBeforeHasClearedItsDoorOrLeft) {
    Skirmish fight;
    const EnemyDefinition kind {.speed = 80, .health = 1, .challenge = 1};
    const EnemyWave wave {.pool = {{.enemy = &kind}}};
    const auto countAfterUpdate = [&] {
        fight.enemies.update(1, false);
        return fight.enemies.activeEnemies().size();
    };
    fight.enemies.launchWave(wave, 3);

    // Speed 80 is 8 pixels a frame, so the first monster needs four frames to clear its 32-pixel
    // tile.
    for (int update = 0; update < 4; ++update) EXPECT_EQ(countAfterUpdate(), 1U);
    ASSERT_EQ(countAfterUpdate(), 2U);
    // The kill frees the door without that walk: one update shows the dead monster gone, the next
    // its successor.
    fight.kill(*fight.enemies.activeEnemies()[1]);
    EXPECT_EQ(countAfterUpdate(), 1U);
    EXPECT_EQ(countAfterUpdate(), 2U);
}

TEST(EnemyManager, ABalanceKillChainsWithAGrowingRadiusUpToItsCap) {
    Skirmish fight;
    Enemy& first = fight.monster(0, 10);
    const Enemy& second = fight.monster(60, 5);
    const Enemy& third = fight.monster(150, 5);
    const Enemy& survivor = fight.monster(250, 100);
    const Enemy& splashed = fight.monster(350, 100);
    const Enemy& spared = fight.monster(440, 100);

    fight.enemies.damage(
        first,
        {.school = School::Balance,
         .damage = 10,
         .splashRadius = 40,
         .splashDamage = 5,
         .chain = true,
         .chainMod = 1.5,
         .maxSplashRadius = 100});

    // The radius grows from 40 to 60, then to 90, and 135 is cut to 100; the diary holds twice
    // these values. The next monsters stand exactly 60, 90 and 100 pixels on. The survivor's hit
    // adds no fourth entry, since it does not die.
    EXPECT_EQ(fight.diary.chainDiameters, (std::vector {120, 180, 200}));
    EXPECT_EQ(second.health(), 0);
    EXPECT_EQ(third.health(), 0);
    EXPECT_EQ(survivor.health(), 95);
    EXPECT_EQ(splashed.health(), 95);
    EXPECT_EQ(spared.health(), 100);
}
