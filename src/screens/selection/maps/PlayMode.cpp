/*
 * Puts prizes first, which need no energy; training needs at least its cost, so 5 of 5 is enough.
 */
#include "screens/selection/maps/PlayMode.hpp"

PlayOutcome decidePlay(const PlaySituation& situation) {
    if (!situation.canTrain() || situation.chosePrizes) return PlayOutcome::PrizesOnly;
    return situation.energy >= situation.energyCost ? PlayOutcome::Training : PlayOutcome::NotEnoughEnergy;
}
