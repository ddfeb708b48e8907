#include "screens/rewards/RewardRules.hpp"

#include "base/Numbers.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "world/MapLibrary.hpp"

#include <cstddef>

std::string_view findInternalState(const RewardSituation& situation) {
    if (!situation.isOnline) return REWARD_STATE_CHECK_CONNECTION;
    if (!situation.isLoggedIn) return REWARD_STATE_LOGIN;
    if (!situation.isPrizesOnly) return REWARD_STATE_TRAINING;
    return situation.arePrizesAvailable ? REWARD_STATE_PRIZE : TITLE_STATE;
}

std::string findUsedPetUpgrade(
    int petLevel, std::string_view mapId, const std::function<bool(const std::string& sku)>& isOwned) {
    const int guardianLevel = petLevel + 1;
    const std::string mega = std::string(PURCHASED_CONTENT_MEGA_UPGRADE).append(mapId);
    const std::string epic = std::string(PURCHASED_CONTENT_EPIC_UPGRADE).append(mapId);
    if (guardianLevel < ProjectSettings::megaUpgradeLevel() && isOwned(mega)) return mega;
    if (guardianLevel < ProjectSettings::epicUpgradeLevel() && isOwned(epic)) return epic;
    return "";
}

void checkPetUpgradeRemove() {
    const MapLibrary& maps = MapLibrary::getInstance();
    if (!maps.lastPlayedMapComplete) return;

    LoginInformation& login = LoginInformation::getInstance();
    const auto isOwned = [&](const std::string& sku) { return login.hasInventoryItem(sku); };
    const int petLevel = SelectedPetInformation::getInstance().petLevel();
    const std::string upgrade = findUsedPetUpgrade(petLevel, maps.lastPlayedMap, isOwned);
    if (!upgrade.empty()) login.consumeInventoryItem(upgrade);
}

std::string composePrizeList(const std::vector<RewardPrizeData>& prizes) {
    const std::size_t perLine = prizes.size() > 2 ? 2 : 1;
    std::string list;
    for (std::size_t i = 0; i < prizes.size(); ++i) {
        if (i > 0) list += i % perLine == 0 ? "\n" : "   ";
        if (prizes[i].quantity > 1) list += toText(prizes[i].quantity) + " ";
        list += prizes[i].name;
    }
    return list;
}
