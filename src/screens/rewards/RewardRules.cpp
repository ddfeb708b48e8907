/*
 * Decides which reward sub-screen comes next, uses up a pet upgrade after a won map, and words the
 * list of prizes.
 */
#include "screens/rewards/RewardRules.hpp"

#include "base/Numbers.hpp"
#include "player/pets/PetUpgrades.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ScreenNames.hpp"
#include "world/MapLibrary.hpp"

#include <cstddef>

// The first obstacle wins: a player who is offline and logged out gets the connection check, not
// the login. Whether prizes are available matters only when the situation is prizes only.
std::string_view findInternalState(const RewardSituation& situation) {
    if (!situation.isOnline) return REWARD_STATE_CHECK_CONNECTION;
    if (!situation.isLoggedIn) return REWARD_STATE_LOGIN;
    if (!situation.isPrizesOnly) return REWARD_STATE_TRAINING;
    return situation.arePrizesAvailable ? REWARD_STATE_PRIZE : TITLE_STATE;
}

void checkPetUpgradeRemove() {
    const MapLibrary& maps = MapLibrary::getInstance();
    if (!maps.lastPlayedMapComplete) return;

    const std::string upgrade = findSelectedPetUpgrade(maps.lastPlayedMap);
    if (!upgrade.empty()) LoginInformation::getInstance().consumeInventoryItem(upgrade);
}

std::string composePrizeList(const std::vector<RewardPrizeData>& prizes) {
    const std::size_t perLine = prizes.size() > 2 ? 2 : 1;
    std::string list;
    for (std::size_t i = 0; i < prizes.size(); ++i) {
        // Three prizes give "A   B" and then "C" on a second line. With one per line, i % 1 is 0,
        // so each later prize starts a new line.
        if (i > 0) list += i % perLine == 0 ? "\n" : "   ";
        if (prizes[i].quantity > 1) list += toText(prizes[i].quantity) + " ";
        list += prizes[i].name;
    }
    return list;
}
