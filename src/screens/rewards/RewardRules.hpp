#pragma once

#include "player/records/RewardPrizeData.hpp"

#include <string>
#include <string_view>
#include <vector>

/// What decides how a finished map is rewarded.
struct RewardSituation {
    bool isOnline = true;
    bool isLoggedIn = true;
    bool isPrizesOnly = false;
    bool arePrizesAvailable = true;
};

/// The state name of the reward sub-screen to show, or that of the title when there is nothing to pay out.
std::string_view findInternalState(const RewardSituation& situation);

/// Takes the upgrade that has raised the pet from the account, if the last map was won.
void checkPetUpgradeRemove();

/// Lists two prizes one below the other, and more of them two on each line.
std::string composePrizeList(const std::vector<RewardPrizeData>& prizes);
