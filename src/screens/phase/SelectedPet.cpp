#include "screens/phase/SelectedPet.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "world/Map.hpp"

#include <algorithm>
#include <string>

PetChoice selectedPetChoice() {
    const SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    return {.school = findSchool(pets.petClass()).value_or(School::Myth), .level = std::max(pets.petLevel(), 0)};
}

PetUpgrade boughtPetUpgrade(const Map& map) {
    const auto owns = [&](std::string_view code) {
        return LoginInformation::getInstance().hasInventoryItem(std::string(code) + map.debugName());
    };
    const int level = selectedPetChoice().level + 1;
    if (owns(PURCHASED_CONTENT_MEGA_UPGRADE))
        return level < ProjectSettings::megaUpgradeLevel() ? PetUpgrade::Mega : PetUpgrade::None;
    if (owns(PURCHASED_CONTENT_EPIC_UPGRADE) && level < ProjectSettings::epicUpgradeLevel()) return PetUpgrade::Epic;
    return PetUpgrade::None;
}

std::shared_ptr<Clip> selectedPetArt() {
    const SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    const auto& clips = pets.petArtClips();
    const auto found = std::ranges::find(clips, pets.creatureType(), &BrackleRecacher::Pet::artName);
    if (found != clips.end() && found->clip) return found->clip;
    return BrackleLibraryProxy::getInstance().getDefaultPet(DefaultPet::ofSchool(pets.petClass()).artName);
}

std::string_view firstPetPhase() {
    return SelectedPetInformation::getInstance().hasPet() ? GAME_STATE_PET_PLACEMENT : GAME_STATE_CHOOSE_PET;
}
