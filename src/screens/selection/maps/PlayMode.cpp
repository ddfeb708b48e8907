#include "screens/selection/maps/PlayMode.hpp"

PlayMode openingPlayMode(const PlaySituation& situation, bool chosePrizes) {
    const bool prizesOnly = !situation.canTrain();
    return {.sessionPrizesOnly = prizesOnly, .optionCodesSelected = prizesOnly || chosePrizes};
}

PlayOutcome decidePlay(const PlaySituation& situation, PlayMode mode) {
    if (mode.sessionPrizesOnly || (situation.loggedIn && mode.optionCodesSelected)) return PlayOutcome::PrizesOnly;
    return situation.energy >= situation.energyCost ? PlayOutcome::Training : PlayOutcome::NotEnoughEnergy;
}
