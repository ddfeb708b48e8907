#include "world/TowerDefinition.hpp"

#include "base/Random.hpp"
#include "base/XmlFields.hpp"
#include "settings/ProjectSettings.hpp"
#include "world/Definitions.hpp"
#include "world/TowerLibrary.hpp"

#include <gtest/gtest.h>

#include <array>
#include <set>
#include <stdexcept>
#include <string>

namespace {

const TowerDefinition& shipped(School school) {
    loadDefinitions();
    return *TowerLibrary::getInstance().getTowerDefinition(school);
}

/// A school whose only level is given the elements of all schools.
TowerDefinition withEveryElement(School school) {
    XmlFaults faults("towers.xml");
    TowerLibrary library;
    library.parseXML(
        readXml("<xml><tower><name>" + std::string(schoolName(school)) + R"(</name><buildLevel>
        <attackRadius>3.5</attackRadius> <cooldown>2</cooldown> <damageMin>5</damageMin> <damageMax>50</damageMax>
        <splashRadius>2</splashRadius> <splashDamageMin>7</splashDamageMin> <splashDamageMax>7</splashDamageMax>
        <slow>.6</slow> <slowDuration>1.01</slowDuration>
        <DoTDamagePerSecond>15</DoTDamagePerSecond> <DoTDuration>2.5</DoTDuration>
        <killChance>.2</killChance> <splashKillChance>.1</splashKillChance>
        <chainMod>1.5</chainMod> <maxChainEffect>2.5</maxChainEffect>
        <diminishAmountMin>.4</diminishAmountMin> <diminishAmountMax>.4</diminishAmountMax>
        <diminishFloor>.125</diminishFloor> <streamDuration>.5</streamDuration>
        <craterSize>1.51</craterSize> <craterDuration>3</craterDuration>
        <durationCut_2>4</durationCut_2> <multiplier_1>1.5</multiplier_1> <multiplier_3>6</multiplier_3>
        </buildLevel></tower></xml>)"),
        faults);
    EXPECT_EQ(faults.report(), "");
    return *library.getTowerDefinition(school);
}

TEST(TowerDefinition, AShotHasOnlyItsSchoolsValuesInFramesAndPixels) {
    using enum School;
    const struct {
        ProjectileDefinition shot;
        int draws;
    } cases[] {
        {{.type = Myth}, 1},
        {{.type = Storm, .stream = true, .streamDuration = 15}, 1},
        {{.type = Ice, .splashDamage = 7, .splashRadius = 64, .slow = .6, .slowDuration = 30}, 2},
        {{.type = Fire, .splashDamage = 7, .splashRadius = 64, .dotDamage = .5, .dotDuration = 75}, 2},
        {{.type = Death, .splashRadius = 64, .instantKillChance = .2, .splashKillChance = .1}, 1},
        {{.type = Balance,
          .chain = true,
          .splashDamage = 7,
          .splashRadius = 64,
          .maxSplashRadius = 160,
          .chainMod = 1.5,
          .slow = .6,
          .slowDuration = 30},
         2},
        {{.type = Sun,
          .splashDamage = 7,
          .splashRadius = 64,
          .slow = .6,
          .dotDamage = .5,
          .dotDuration = 75,
          .craterSize = 48,
          .craterDuration = 90},
         2},
        {{.type = Dazidi,
          .stream = true,
          .splashRadius = 64,
          .attackRadius = 3.5,
          .diminishAmount = .4,
          .diminishFloor = .125},
         2},
        {{.type = Star, .stream = true, .durationCuts = {0, 4, 0}, .damageMultipliers = {1, 1.5, 0, 6}}, 0},
    };
    for (auto [expected, draws] : cases) {
        Random random(7), twin(7);
        expected.damage = draws > 0 ? 5 + twin.below(45) : 5;
        if (draws == 2) twin.next();
        EXPECT_EQ(withEveryElement(expected.type).getProjectile(0, random), expected) << schoolName(expected.type);
        EXPECT_EQ(random.next(), twin.next()) << schoolName(expected.type) << " draws " << draws << " numbers";
    }
}

TEST(TowerDefinition, RollsStayWithinTheirBounds) {
    const TowerDefinition& avalon = shipped(School::Dazidi);
    Random random(1);
    std::set<int> damages, silver;
    for (int roll = 0; roll < 200; ++roll) {
        const ProjectileDefinition shot = avalon.getProjectile(0, random);
        damages.insert(shot.damage);
        EXPECT_TRUE(shot.diminishAmount >= 0.4 && shot.diminishAmount < 0.5) << shot.diminishAmount;
        silver.insert(shipped(School::Moon).getMoneyBoost(2, random));
    }
    EXPECT_EQ(damages, (std::set {14, 15, 16}));
    EXPECT_EQ(silver, (std::set {1, 2}));
    EXPECT_EQ(avalon.getMoneyBoost(0, random), 0);
}

TEST(TowerDefinition, GivesRangesTimesAndPricesAsTheGameUsesThem) {
    const TowerDefinition& avalon = shipped(School::Dazidi);
    EXPECT_DOUBLE_EQ(avalon.getAttackRadius(0), 115.2);
    EXPECT_EQ(avalon.getVisualAttackRadius(0, false), 224);
    EXPECT_EQ(avalon.getVisualAttackRadius(0, true), 288);
    EXPECT_EQ(avalon.getCooldownTime(0), 90);
    EXPECT_EQ(avalon.getBuildTime(1), 90);
    EXPECT_EQ(avalon.getDamageUpgradeAmount(0), 4);
    EXPECT_TRUE(avalon.getDurationCut(0).empty());
    EXPECT_EQ(withEveryElement(School::Star).getCooldownTime(0), 0);
    EXPECT_EQ(TowerDefinition(School::Myth, {}, {{.cooldown = 3}, {.cooldown = 2.5}}).getFireRateUpgradeAmount(0), 0.5);

    const std::array salePrices {15, 22, 37, 60, 90};
    for (int level = 0; level < 5; ++level) EXPECT_EQ(shipped(School::Moon).getSalePrice(level), salePrices[level]);
    EXPECT_EQ(ProjectSettings::getInstance().startingPetGuardianLevel, 3);
}

TEST(TowerDefinition, DescribesWhatAnUpgradeAdds) {
    using enum School;
    const std::array avalon {"+12%", "+13%", "+11%", "+10%"};
    const std::array moon {"+0-1", "+0-2", "+1-2", "+1-3"};
    for (int level = 0; level < 4; ++level) {
        EXPECT_EQ(shipped(Dazidi).getTowerStatUpgradeAmount(level), avalon[level]);
        EXPECT_EQ(shipped(Moon).getTowerStatUpgradeAmount(level - 1), moon[level]);
    }

    const TowerLevel small {
        .splashRadius = 1, .splashDamageMax = 3, .slow = .5, .dotDuration = 1, .chainMod = 1, .craterSize = 1};
    const TowerLevel large {
        .splashRadius = 2, .splashDamageMax = 4, .slow = .25, .dotDuration = 4, .chainMod = 1, .craterSize = 8};
    const struct {
        School school;
        TowerLevel next;
        const char* figure;
    } cases[] {
        {Balance, large, "+25%"},
        {Fire, large, "+50%"},
        {Sun, large, "+27%"},
        {Fire, {}, "+0%"},
        {Fire, {.splashRadius = .5, .splashDamageMax = 3, .dotDuration = 1}, "+-33%"},
        {Ice, large, "25%"},
        {Death, {.killChance = .29}, "28%"},
        {Life, {.boostAmount = .7}, "+42%"},
        {Moon, {.moneyChance = {1, 1, 0}, .moneyBoost = {1, 2, 4}}, "+3"},
        {Star, {.damageMin = 5, .durationCut = {.1, 2, 2}, .damageMultiplier = {1, 1.5, 2, 3.5}}, "30-90"},
        {Star, {.damageMin = 5, .damageMultiplier = {1, 1.5, 2, 3.5}}, "40-120"},
        {Storm, large, ""},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(TowerDefinition(one.school, {}, {small, one.next}).getTowerStatUpgradeAmount(0), one.figure);
    }
}

TEST(TowerDefinition, AskingForWhatIsNotThereIsAnError) {
    Random random(1);
    EXPECT_THROW(shipped(School::Life).getProjectile(0, random), std::logic_error);
    EXPECT_EQ(TowerLibrary::getInstance().getTowerDefinition("Fire"), nullptr);
    try {
        shipped(School::Moon).getCost(5);
        ADD_FAILURE();
    } catch (const std::logic_error& error) {
        EXPECT_STREQ(error.what(), "TowerDefinition.getCost: can not return cost for undefined level - 5");
    }
}

} // namespace
