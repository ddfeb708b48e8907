#pragma once

#include "player/records/RewardPrizeData.hpp"

#include <functional>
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

/// The item code of the pet upgrade that a win on this map uses up, or an empty one. The level counts from 0.
std::string findUsedPetUpgrade(
    int petLevel, std::string_view mapId, const std::function<bool(const std::string& sku)>& isOwned);
/// Takes that upgrade from the account, if the last map was won.
void checkPetUpgradeRemove();

/// Lists two prizes one below the other, and more of them two on each line.
std::string composePrizeList(const std::vector<RewardPrizeData>& prizes);
