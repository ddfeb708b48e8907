#include "player/pets/PetUpgrades.hpp"

#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"

std::string findPetUpgrade(
    int petLevel, std::string_view mapId, const std::function<bool(const std::string& sku)>& isOwned) {
    const int guardianLevel = petLevel + 1;
    const std::string mega = std::string(PURCHASED_CONTENT_MEGA_UPGRADE).append(mapId);
    const std::string epic = std::string(PURCHASED_CONTENT_EPIC_UPGRADE).append(mapId);
    if (guardianLevel < ProjectSettings::megaUpgradeLevel() && isOwned(mega)) return mega;
    if (guardianLevel < ProjectSettings::epicUpgradeLevel() && isOwned(epic)) return epic;
    return "";
}

std::string findSelectedPetUpgrade(std::string_view mapId) {
    const auto isOwned = [](const std::string& sku) { return LoginInformation::getInstance().hasInventoryItem(sku); };
    return findPetUpgrade(SelectedPetInformation::getInstance().petLevel(), mapId, isOwned);
}
