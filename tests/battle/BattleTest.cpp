/*
 * Plays whole battles on a five-tile road and checks stages, silver, food, score and the player's
 * actions. A test may change the monster or the definition, then calls begin to build map and
 * battle from them, and run to start the fight and step it. The diary observes the battle and
 * notes the update in which things happen. With a step of 1, thirty updates make one second.
 */
#include "battle/Skirmish.hpp"
#include "world/Definitions.hpp"

#include <gtest/gtest.h>

#include <optional>

namespace {

/// A battle with the game's own guardians on a short road, with a prop in column 0 of row 2.
class BattleTest : public testing::Test {
protected:
    BattleTest() { loadDefinitions(); }

    // Builds a new map and battle, so tiles and enemies taken from an earlier one must not be used
    // afterwards. The diary stays and keeps its notes, which is why some tests reset parts of it.
    // With the fixture's strength and challenge of 1, a wave is a single monster.
    Battle& begin(int waves = 2) {
        definition.waveList.assign(waves, {.waveTime = 1, .pool = {{.enemy = &kind}}});
        battle.emplace(map.emplace(definition), random);
        battle->addObserver(diary);
        return *battle;
    }

    void run(int updates, double dt = 1) {
        battle->start();
        for (int count = 0; count < updates; ++count) {
            // Counting before the update gives events of the first update the number 1.
            ++diary.update;
            battle->update(dt);
        }
    }

    const AbstractMapTile& tile(int column, int row) const { return *map->getGridSpot(column, row); }

    EnemyDefinition kind {.speed = 80, .health = 1000, .reward = 10, .challenge = 1};
    MapDefinition definition {
        .challenge = 3,
        .startEnemyChallenge = 1,
        .endEnemyChallenge = 1,
        .startingSilver = 100,
        .superCooldownSeconds = 1,
        .layout = layoutOf({"s,r,r,r,e", "x", "1"})};
    Random random {1};
    Diary diary;
    std::optional<Map> map;
    // Declared last and so destroyed first, while the map, the random source and the diary it was
    // given still exist.
    std::optional<Battle> battle;
};

} // namespace

TEST_F(BattleTest, WavesGrowEvenlyFromTheFirstStrengthToTheLast) {
    const struct {
        int first;
        int last;
        std::vector<int> strengths;
    } CASES[] {
        {4, 12, {4, 5, 7, 8, 10, 12}},
        {0, 90, {1, 9, 18, 27, 36, 45, 54, 62, 72, 81, 90}},
        {7, 50, {7}},
    };
    // Fractions are cut off: from 4 to 12 in six waves the step is 1.6, and 5.6 gives 5. A
    // strength of 0 is raised to 1, and a single wave takes the first strength. The 62 is a
    // floating-point result just short of 63.
    for (const auto& [first, last, strengths] : CASES) {
        definition.startEnemyChallenge = first;
        definition.endEnemyChallenge = last;
        begin(static_cast<int>(strengths.size()));
        std::vector<int> found;
        for (int wave = 0; wave < map->waveCount(); ++wave) found.push_back(battle->waveStrength(wave));
        EXPECT_EQ(found, strengths);
    }
}

TEST_F(BattleTest, EachWaveFollowsItsPauseAndTheLastOneWins) {
    // Before the start, updates do not move the battle on, however long they are.
    begin().update(100);
    EXPECT_EQ(battle->stage(), Battle::Stage::Planning);

    run(30);
    EXPECT_EQ(battle->enemies()[0]->x(), 32);
    // The monster walks for 16 frames, and leaves in the next.
    run(17);
    EXPECT_EQ(battle->food(), 9);
    EXPECT_EQ(battle->wavesRemaining(), 1);
    EXPECT_EQ(battle->waveBadge(), 2);

    run(100, 2);
    // The second pause begins when the first monster leaves in update 47. At a step of 2, its 30
    // frames take 15 updates.
    EXPECT_EQ(diary.waveUpdates, (std::vector {30, 47 + 15}));
    EXPECT_EQ(battle->waveBadge(), 1);
    EXPECT_EQ(battle->stage(), Battle::Stage::Won);
    // Two monsters ate two of ten portions: the eight left count 500 each, and the silver adds
    // 100.
    EXPECT_EQ(battle->score().total(), 8 * 500 + 100);
}

TEST_F(BattleTest, TheLastPortionLosesEvenWhenTheLastMonsterEatsIt) {
    // Ten monsters eat the ten portions. With ten waves the final bite also ends the last wave,
    // and the loss has to take precedence; with eleven, one wave is left over.
    for (const int waves : {10, 11}) {
        diary.endings = 0;
        begin(waves);
        run(1000);
        EXPECT_EQ(battle->stage(), Battle::Stage::Lost);
        EXPECT_EQ(battle->wavesRemaining(), waves - 10);
        EXPECT_EQ(diary.endings, 1);
    }
}

TEST_F(BattleTest, NoShotOutlastsTheBattle) {
    begin(1);
    while (battle->enemies().empty()) run(1);
    // The guardian is placed late, so that its shot is under way in the only wave, whose end also
    // ends the battle.
    battle->placeTower(School::Storm, tile(1, 1));
    while (battle->shots().empty()) run(1);
    while (!battle->isOver()) run(1);
    EXPECT_TRUE(battle->shots().empty());
}

TEST_F(BattleTest, BuyingUpgradingMovingAndSellingCostTheirSilver) {
    // The levels of a moon guardian cost 30, 15, 30, 45 and 60.
    begin();
    EXPECT_FALSE(battle->buyTower(School::Moon, tile(1, 0)));
    ASSERT_TRUE(battle->buyTower(School::Moon, tile(0, 2)));
    EXPECT_FALSE(battle->buyTower(School::Moon, tile(0, 2)));
    ASSERT_TRUE(battle->upgradeTower(tile(0, 2)));
    EXPECT_EQ(battle->silver(), 55);

    // The 55 silver would cover the next level's 30, so it is not the price that stops this. Right
    // after a paid upgrade the guardian takes neither another nor a move, until the instant
    // upgrade is applied.
    EXPECT_FALSE(battle->upgradeTower(tile(0, 2)));
    EXPECT_FALSE(battle->moveTower(tile(0, 2), tile(5, 5)));
    EXPECT_EQ(battle->instantUpgrade(tile(0, 2)), Battle::InstantUpgrade::Applied);
    EXPECT_FALSE(battle->moveTower(tile(0, 2), tile(1, 0)));
    ASSERT_TRUE(battle->moveTower(tile(0, 2), tile(5, 5)));
    EXPECT_EQ(battle->silver(), 55 - 37);
    EXPECT_TRUE(battle->isAvailable(tile(0, 2)));
    EXPECT_EQ(battle->towerAt(tile(5, 5))->level(), 2);

    // The 18 silver left is too little for the next level at 45 or a new guardian at 30.
    EXPECT_FALSE(battle->upgradeTower(tile(5, 5)));
    EXPECT_FALSE(battle->buyTower(School::Moon, tile(6, 6)));
    EXPECT_EQ(battle->score().towers, 22);
    ASSERT_TRUE(battle->sellTower(tile(5, 5)));
    EXPECT_EQ(battle->silver(), 18 + 22);
    EXPECT_FALSE(battle->sellTower(tile(5, 5)));

    // Silver is capped at 999.
    battle->addSilver(5000);
    EXPECT_EQ(battle->silver(), 999);
}

TEST_F(BattleTest, SceneryComesBackByUndoingButNotBySelling) {
    const AbstractMapTile& prop = *begin().map().getGridSpot(0, 2);
    // A pet covers two by two tiles from the given one, here down to the prop in row 2.
    battle->placePet({}, tile(0, 1));
    EXPECT_FALSE(battle->showsScenery(prop));
    battle->removePetTower();
    EXPECT_TRUE(battle->showsScenery(prop));

    battle->buyTower(School::Myth, prop);
    battle->removeAllNonPetTowers();
    EXPECT_TRUE(battle->showsScenery(prop));

    battle->buyTower(School::Myth, prop);
    // A sale clears the prop for the rest of the attempt, so removing the guardians afterwards
    // does not bring it back; a restart does.
    battle->sellTower(prop);
    battle->removeAllNonPetTowers();
    EXPECT_FALSE(battle->showsScenery(prop));
    battle->restart();
    EXPECT_TRUE(battle->showsScenery(prop));
}

TEST_F(BattleTest, ThePetTakesFourFreeTilesAndCannotBeTraded) {
    begin();
    // The refusals are a road tile, then column 18 and row 12, which the pet's second column and
    // row would need. The map ends at column 17 and row 11, so 16, 10 is the last corner that
    // fits.
    EXPECT_FALSE(battle->placePet({}, tile(4, 0)));
    EXPECT_FALSE(battle->placePet({}, tile(17, 5)));
    EXPECT_FALSE(battle->placePet({}, tile(5, 11)));
    ASSERT_TRUE(battle->placePet({}, tile(16, 10)));
    EXPECT_FALSE(battle->placePet({}, tile(5, 5)));

    EXPECT_EQ(battle->towerAt(tile(17, 11)), battle->petTower());
    EXPECT_FALSE(battle->sellTower(tile(16, 10)));
    EXPECT_FALSE(battle->upgradeTower(tile(16, 10)));
    EXPECT_FALSE(battle->moveTower(tile(16, 10), tile(5, 5)));
    EXPECT_EQ(battle->score().towers, 0);
}

TEST_F(BattleTest, InstantUpgradesStopAtTheTopLevel) {
    const auto countUpgrades = [this](const AbstractMapTile& place) {
        int count = 0;
        while (battle->instantUpgrade(place) == Battle::InstantUpgrade::Applied) ++count;
        return count;
    };
    begin().buyTower(School::Fire, tile(9, 9));
    EXPECT_EQ(countUpgrades(tile(9, 9)), 4);
    EXPECT_EQ(battle->instantUpgrade(tile(8, 8)), Battle::InstantUpgrade::NoGuardian);

    const struct {
        PetChoice pet;
        int upgrades;
    } CASES[] {
        {{.level = 2}, 3}, {{.upgrade = PetUpgrade::Epic}, 1}, {{.upgrade = PetUpgrade::Mega}, 0}, {{.level = 99}, 0}};
    for (const auto& [pet, upgrades] : CASES) {
        battle->removePetTower();
        battle->placePet(pet, tile(5, 5));
        // The pet stands at 5, 5, and its far corner finds it just as well.
        EXPECT_EQ(countUpgrades(tile(6, 6)), upgrades);
    }
}

TEST_F(BattleTest, APetOfAnySchoolFightsAtItsHighestLevel) {
    for (const School school : GUARDIAN_SCHOOLS) {
        ASSERT_TRUE(begin().placePet({.school = school, .upgrade = PetUpgrade::Mega}, tile(1, 1)));
        // The diary outlives the battle of the previous school, so its launches have to go first.
        diary.launchUpdates.clear();
        run(200);
        EXPECT_TRUE(battle->isOver());
        // Life and Moon launch nothing even at the top.
        EXPECT_EQ(diary.launchUpdates.empty(), school == School::Life || school == School::Moon) << schoolName(school);
    }
}

TEST_F(BattleTest, AKillPaysItsRewardAndInMoonlightABonus) {
    kind.health = 1;
    begin();
    run(30);
    // The bomb runs for 60 frames, long enough to kill the second wave's monster too, as a moon
    // guardian does no damage itself.
    battle->fireBomb();
    run(2);
    EXPECT_EQ(battle->silver(), 110);

    // From its third level on, a moon guardian always pays.
    battle->placeTower(School::Moon, tile(0, 1));
    battle->instantUpgrade(tile(0, 1));
    battle->instantUpgrade(tile(0, 1));
    run(100);
    ASSERT_EQ(diary.moonBonuses.size(), 2U);
    EXPECT_EQ(diary.moonBonuses[0], 0);
    EXPECT_GT(diary.moonBonuses[1], 0);
    // Placing the guardian and upgrading it instantly cost nothing: 110 plus the second reward of
    // 10 plus the bonus.
    EXPECT_EQ(battle->silver(), 120 + diary.moonBonuses[1]);
}

TEST_F(BattleTest, TheSuperAttackNeedsAFullGaugeAndScalesWithTheMap) {
    // A monster that stands still stays under fire for the whole test.
    kind.speed = 0;
    begin();
    run(15);
    EXPECT_EQ(battle->superAttack().chargePercent(), 50);
    EXPECT_FALSE(battle->fireSuperAttack());
    run(15);
    const Enemy& enemy = *battle->enemies()[0];

    ASSERT_TRUE(battle->fireBomb());
    EXPECT_FALSE(battle->fireSuperAttack());
    run(1);
    EXPECT_EQ(enemy.health(), 996);
    run(59);
    // Over 60 frames the bomb averages 14 damage in three frames: 20 * 14 = 280 leaves 720.
    EXPECT_EQ(enemy.health(), 1000 - 20 * (4 + 4 + 6));

    ASSERT_TRUE(battle->fireSuperAttack());
    EXPECT_EQ(battle->superAttack().charge(), 0);
    EXPECT_FALSE(battle->fireBomb());
    run(30, 2);
    EXPECT_EQ(enemy.health(), 720 - 600);
    EXPECT_FALSE(battle->superAttack().isRunning());
}

TEST_F(BattleTest, TheShieldHoldsMonstersBeforeTheBowlForTenSeconds) {
    ASSERT_TRUE(begin().raiseShield());
    run(100);
    EXPECT_FALSE(battle->raiseShield());
    run(200);
    // After 300 frames the monster still waits on the last tile before the end. It then needs four
    // frames for 32 pixels and bites in the fifth.
    EXPECT_EQ(battle->enemies()[0]->x(), tile(3, 0).x());
    EXPECT_FALSE(battle->shieldActive());
    run(5);
    EXPECT_EQ(battle->food(), 9);
}

TEST_F(BattleTest, ARestartLeavesNothingOfTheAttempt) {
    begin().placePet({.school = School::Sun}, tile(1, 1));
    battle->buyTower(School::Star, tile(0, 1));
    run(88);
    battle->raiseShield();
    battle->fireBomb();
    // These two make sure there is something for the restart to clear.
    ASSERT_FALSE(battle->shots().empty());
    ASSERT_FALSE(battle->craters().empty());
    battle->restart();

    EXPECT_TRUE(battle->enemies().empty() && battle->towers().empty());
    EXPECT_TRUE(battle->shots().empty() && battle->craters().empty());
    EXPECT_FALSE(battle->shieldActive() || battle->superAttack().isRunning());
    EXPECT_EQ(battle->superAttack().charge(), 0);
    EXPECT_EQ(battle->score().total(), 10 * 500 + 100);
    EXPECT_EQ(battle->waveBadge(), 2);
    run(30);
    // The diary counts on across the restart, while the wave's pause begins again in full.
    EXPECT_EQ(diary.waveUpdates.back(), 88 + 30);
}
