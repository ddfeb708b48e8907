#include "screens/game/SessionCheck.hpp"

#include <gtest/gtest.h>

#include <vector>

namespace {

using enum SessionStrikes::Outcome;

TEST(SessionStrikes, GiveUpAfterThreeInARowAFatalOneOrOneInTheLastWave) {
    const struct {
        const char* name;
        std::vector<SessionStrikes::Outcome> outcomes;
        int wavesRemaining;
        bool isGivenUp;
    } cases[] {
        {"two strikes", {Strike, Strike}, 2, false},
        {"three strikes", {Strike, Strike, Strike}, 5, true},
        {"a success in between", {Strike, Strike, Success, Strike, Strike}, 5, false},
        {"a fatal failure", {Success, Fatal}, 5, true},
        {"a strike in the last wave", {Strike}, 1, true},
        {"a success in the last wave", {Success}, 1, false},
    };
    for (const auto& one : cases) {
        SessionStrikes strikes;
        bool isGivenUp = false;
        for (const SessionStrikes::Outcome outcome : one.outcomes) {
            EXPECT_FALSE(isGivenUp) << one.name << ": given up too early";
            isGivenUp = strikes.count(outcome, one.wavesRemaining);
        }
        EXPECT_EQ(isGivenUp, one.isGivenUp) << one.name;
    }
}

} // namespace
