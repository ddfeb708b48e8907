/*
 * Feeds plain data to two rules of the reward screen, the choice of the sub-screen and the text
 * for the won prizes, and compares the results.
 */
#include "screens/rewards/RewardRules.hpp"

#include "settings/ScreenNames.hpp"

#include <gtest/gtest.h>

namespace {

TEST(RewardRules, TheFirstObstacleChoosesTheSubScreen) {
    // The second row has no prizes either, yet the missing login comes first and decides.
    const std::pair<RewardSituation, std::string_view> cases[] {
        {{.isOnline = false, .isLoggedIn = false}, REWARD_STATE_CHECK_CONNECTION},
        {{.isLoggedIn = false, .isPrizesOnly = true, .arePrizesAvailable = false}, REWARD_STATE_LOGIN},
        {{.isPrizesOnly = true}, REWARD_STATE_PRIZE},
        {{.isPrizesOnly = true, .arePrizesAvailable = false}, TITLE_STATE},
        {{.arePrizesAvailable = false}, REWARD_STATE_TRAINING},
    };
    for (const auto& [situation, expected] : cases) EXPECT_EQ(findInternalState(situation), expected);
}

TEST(RewardRules, PrizesShareLinesFromThreeOn) {
    // Two prizes take a line each, three or more go in pairs. A quantity is written from 2 on, so
    // C with 100 becomes "100 C".
    const std::pair<std::vector<RewardPrizeData>, std::string> cases[] {
        {{{"A", 1}}, "A"},
        {{{"A", 3}, {"B", 0}}, "3 A\nB"},
        {{{"A", 1}, {"B", 1}, {"C", 100}}, "A   B\n100 C"},
        {{{"A", 1}, {"B", 1}, {"C", 1}, {"D", 1}}, "A   B\nC   D"},
    };
    for (const auto& [prizes, expected] : cases) EXPECT_EQ(composePrizeList(prizes), expected);
}

} // namespace
