#include "screens/game/end/MapResult.hpp"

#include "world/Definitions.hpp"
#include "world/MapLibrary.hpp"

#include <gtest/gtest.h>

namespace {

enum class Before { NeverWon, Won };

/// The first map, with round scores for its medals.
Map makeMap() {
    loadDefinitions();
    MapDefinition definition = MapLibrary::getInstance().mapAt(0)->definition();
    definition.consolationScore = 100;
    definition.bronzeScore = 1000;
    definition.silverScore = 3000;
    definition.goldScore = 5000;
    return Map(definition);
}

MapResult resultOf(BattleScore score, int best, Before before) {
    const Map map = makeMap();
    std::vector<std::string> completed;
    if (before == Before::Won) completed.push_back(map.debugName());
    return MapResult::of(map, score, best, completed);
}

TEST(MapResult, ALostMapHasAMedalLevelAndNothingElse) {
    const std::pair<int, std::string_view> cases[] {{100, ""}, {101, "consolation"}, {1000, "bronze"}};
    for (const auto& [silver, level] : cases) {
        const MapResult result = resultOf({.silver = silver}, 0, Before::NeverWon);
        EXPECT_EQ(result.medalLevel, level);
        EXPECT_FALSE(result.isWon || result.isFirstCompletion || result.isHighScore || result.beatsBest);
        EXPECT_EQ(result.earnedMedal, "");
        EXPECT_EQ(result.nextMedalScore, 0);
        EXPECT_TRUE(result.unlockedMaps.empty());
    }
}

TEST(MapResult, AWonMapIsHeldAgainstTheStoredBest) {
    const struct {
        const char* name;
        int score, best;
        Before before;
        bool isHighScore, beatsBest;
        std::string_view earnedMedal;
        int nextMedalScore;
    } cases[] {
        {"first win below bronze", 500, 0, Before::NeverWon, true, true, "", 1000},
        {"first win with gold", 5000, 0, Before::NeverWon, true, true, "gold", 0},
        {"first win below a stored best", 3100, 3500, Before::NeverWon, true, false, "", 5000},
        {"the same score again", 3100, 3100, Before::Won, false, false, "", 5000},
        {"better, with the same medal", 2000, 1500, Before::Won, true, true, "", 3000},
        {"better, with the next medal", 3000, 1500, Before::Won, true, true, "silver", 0},
        {"worse", 1500, 3500, Before::Won, false, false, "", 5000},
        {"better than gold", 5400, 5200, Before::Won, true, true, "", 0},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        const MapResult result = resultOf({.food = 500, .towers = one.score - 500}, one.best, one.before);
        EXPECT_EQ(result.isHighScore, one.isHighScore);
        EXPECT_EQ(result.beatsBest, one.beatsBest);
        EXPECT_EQ(result.earnedMedal, one.earnedMedal);
        EXPECT_EQ(result.nextMedalScore, one.nextMedalScore);
        EXPECT_EQ(result.unlockedMaps.empty(), one.before == Before::Won);
    }
}

} // namespace
