#include "world/Map.hpp"

#include "world/SampleLayout.hpp"

#include <gtest/gtest.h>

#include <string_view>
#include <utility>

namespace {

TEST(Map, ScoresEarnMedalsAndPrizes) {
    const Map map({
        .goldScore = 5000,
        .silverScore = 4000,
        .bronzeScore = 500,
        .consolationScore = 150,
        .layout = sampleLayout({"s e"}),
    });
    const struct {
        int score;
        std::string_view medal;
        int next;
        bool consoled;
    } cases[] {
        {150, "", 500, false},        {151, "", 500, true},          {499, "", 500, true},
        {500, "bronze", 4000, false}, {4000, "silver", 5000, false}, {4999, "silver", 5000, false},
        {5000, "gold", 5000, false},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(map.findMedal(one.score), one.medal) << one.score;
        EXPECT_EQ(map.findNextMedalScore(one.score), one.next) << one.score;
        EXPECT_EQ(map.hasConsolationPrize(one.score), one.consoled) << one.score;
    }
}

TEST(Map, DifficultiesHaveNames) {
    for (const auto& [challenge, name] :
         {std::pair {0, "Impossible"}, {1, "Easy"}, {6, "Zelmire"}, {7, "Impossible"}}) {
        EXPECT_EQ(Map({.challenge = challenge, .layout = sampleLayout({"s e"})}).challengeText(), name);
    }
}

} // namespace
