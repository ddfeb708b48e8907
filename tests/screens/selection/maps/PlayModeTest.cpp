/*
 * Checks the rule that decides how a map is played, without any screen. Each case starts from a
 * trainer whom nothing but energy can hinder, may take one condition away, and compares the choice
 * offered, the ability to train and the outcome.
 */
#include "screens/selection/maps/PlayMode.hpp"

#include <gtest/gtest.h>

namespace {

PlaySituation trainer(int energy) {
    return {
        .loggedIn = true,
        .hasPet = true,
        .trainingAvailable = true,
        .prizeRedemptionAvailable = true,
        .energy = energy,
        .energyCost = 6,
    };
}

// Takes a pointer to a member, so that a row of the table can name the one condition that fails.
// The energy is 0 unless given, which shows that playing for prizes costs nothing.
PlaySituation without(bool PlaySituation::*flag, int energy = 0) {
    PlaySituation situation = trainer(energy);
    situation.*flag = false;
    return situation;
}

} // namespace

TEST(PlayMode, FollowsFromThePlayerTheChoiceAndTheEnergy) {
    using enum PlayOutcome;
    const auto prizes = &PlaySituation::prizeRedemptionAvailable;
    // A training costs 6, and exactly 6 is enough, while 5 is not. In the last row the chooser is
    // hidden, but an earlier choice of prizes still counts, even with the energy for a training.
    const struct {
        const char* name;
        PlaySituation situation;
        bool chosePrizes;
        bool hasChoice;
        bool canTrain;
        PlayOutcome outcome;
    } cases[] {
        {"exactly enough energy", trainer(6), false, true, true, Training},
        {"one point too little", trainer(5), false, true, true, NotEnoughEnergy},
        {"the choice of prizes lasts, and is free", trainer(0), true, true, true, PrizesOnly},
        {"no pet", without(&PlaySituation::hasPet), false, false, false, PrizesOnly},
        {"training is off", without(&PlaySituation::trainingAvailable), false, false, false, PrizesOnly},
        {"logged out", without(&PlaySituation::loggedIn), false, false, false, PrizesOnly},
        {"prizes are off", without(prizes, 6), false, false, true, Training},
        {"played for fun before, chooser hidden", without(prizes, 6), true, false, true, PrizesOnly},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        PlaySituation situation = c.situation;
        situation.chosePrizes = c.chosePrizes;
        EXPECT_EQ(situation.hasChoice(), c.hasChoice);
        EXPECT_EQ(situation.canTrain(), c.canTrain);
        EXPECT_EQ(decidePlay(situation), c.outcome);
    }
}
