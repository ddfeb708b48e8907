#include "screens/selection/maps/PlayMode.hpp"

PlayMode openingPlayMode(const PlaySituation& situation, PlayMode left) {
    const bool prizesOnly = left.sessionPrizesOnly && !situation.canTrain();
    return {.sessionPrizesOnly = prizesOnly, .optionCodesSelected = prizesOnly || left.optionCodesSelected};
}

PlayOutcome decidePlay(const PlaySituation& situation, PlayMode mode) {
    if (mode.sessionPrizesOnly || (situation.loggedIn && mode.optionCodesSelected)) return PlayOutcome::PrizesOnly;
    return situation.energy >= situation.energyCost ? PlayOutcome::Training : PlayOutcome::NotEnoughEnergy;
}
