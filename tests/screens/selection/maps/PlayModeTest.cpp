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

PlaySituation without(bool PlaySituation::*flag, int energy = 0) {
    PlaySituation situation = trainer(energy);
    situation.*flag = false;
    return situation;
}

} // namespace

TEST(PlayMode, FollowsFromThePlayerTheChoiceAndTheEnergy) {
    using enum PlayOutcome;
    const PlayMode prizesOnly {.sessionPrizesOnly = true};
    const PlayMode codesChosen {.optionCodesSelected = true};
    const auto prizes = &PlaySituation::prizeRedemptionAvailable;
    const struct {
        const char* name;
        PlaySituation situation;
        PlayMode left;
        bool hasChoice;
        bool showsEnergy;
        PlayOutcome outcome;
    } cases[] {
        {"exactly enough energy", trainer(6), {}, true, true, Training},
        {"one point too little", trainer(5), {}, true, true, NotEnoughEnergy},
        {"prizes only ends with its game", trainer(6), prizesOnly, true, true, Training},
        {"the choice of prizes lasts, and is free", trainer(0), codesChosen, true, true, PrizesOnly},
        {"no pet", without(&PlaySituation::hasPet), prizesOnly, false, false, PrizesOnly},
        {"training is off", without(&PlaySituation::trainingAvailable), prizesOnly, false, false, PrizesOnly},
        {"logged out", without(&PlaySituation::loggedIn), prizesOnly, false, false, PrizesOnly},
        {"prizes are off", without(prizes, 6), {}, false, true, Training},
        {"played for fun before, chooser hidden", without(prizes, 6), codesChosen, false, true, PrizesOnly},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        const PlayMode mode = openingPlayMode(c.situation, c.left);
        EXPECT_EQ(c.situation.hasChoice(), c.hasChoice);
        EXPECT_EQ(mode.sessionPrizesOnly, !c.showsEnergy);
        EXPECT_EQ(mode.optionCodesSelected, c.outcome == PrizesOnly);
        EXPECT_EQ(decidePlay(c.situation, mode), c.outcome);
    }
}
