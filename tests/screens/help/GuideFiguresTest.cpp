#include "screens/help/GuideFigures.hpp"

#include "world/Definitions.hpp"
#include "world/TowerLibrary.hpp"

#include <gtest/gtest.h>

namespace {

const TowerDefinition& shipped(School school) {
    loadDefinitions();
    return *TowerLibrary::getInstance().getTowerDefinition(school);
}

std::string specialsOf(const TowerDefinition& definition, int level) {
    std::string text;
    for (const GuideSpecial& special : guideSpecials(definition, level))
        text += "[" + std::string(special.label) + special.value + "]";
    return text;
}

} // namespace

TEST(GuideFigures, StatsAreInSecondsAndTilesAndCut) {
    using Stats = std::array<std::string, 6>;
    EXPECT_EQ(guideStats(shipped(School::Myth), 1), (Stats {"2", "5", "0.7", "12", "3", "3"}));
    EXPECT_EQ(guideStats(shipped(School::Moon), 0), (Stats {"1", "30", "0", "0", "1.5", "0"}));
}

TEST(GuideFigures, EachSchoolShowsWhatSetsItApart) {
    const struct {
        School school;
        int level;
        const char* specials;
    } cases[] {
        {School::Myth, 0, "[No Special Attack]"},
        {School::Storm, 4, "[No Special Attack]"},
        {School::Fire, 2, "[Splash Radius:1.3][Splash Damage:23][Burn Time:2.4][Burn Damage:9/sec]"},
        {School::Ice, 0, "[Splash Radius:1.1][Splash Damage:4][Freeze Time:1.6][Enemy Speed:76%]"},
        {School::Death, 4, "[Instant Kill Chance:38%]"},
        {School::Life, 0, "[Fire Rate Boost:25%]"},
        {School::Balance, 0, "[Splash Radius:1.1][Splash Damage:20][Chain Splash Radius Increase:25%]"},
        {School::Moon, 0, "[Extra Money Dropped: 0-1]"},
        {School::Moon, 2, "[Extra Money Dropped: 1-2]"},
        {School::Star, 0, "[Beam Levels:4][Boost Time:0.7, 1, 1.5][Damage Per Second:12, 24, 42, 60]"},
        {School::Sun, 2, "[Crater Size:2.25][Crater Duration:2.2][Enemy Speed:62%][Burn Damage:12/sec]"},
        {School::Dazidi, 0, "[Shock Size:3.5][Minimum Size:0.46][Chain Radius Decrease:50%-40%]"},
    };
    for (const auto& c : cases) EXPECT_EQ(specialsOf(shipped(c.school), c.level), c.specials);
}

TEST(GuideFigures, OddDefinitionsStillGiveFigures) {
    const TowerDefinition life(School::Life, AttackType::First, {{.boostAmount = 0}});
    EXPECT_EQ(specialsOf(life, 0), "[Fire Rate Boost:0%]");

    const TowerLevel beam {
        .damageMin = 2, .totalBeams = 2, .durationCut = {0.05, 0, 2}, .damageMultiplier = {1, 0, 1.3, 0}};
    const TowerDefinition star(School::Star, AttackType::First, {beam});
    EXPECT_EQ(specialsOf(star, 0), "[Beam Levels:2][Boost Time:0, 2][Damage Per Second:8, 10]");
}
