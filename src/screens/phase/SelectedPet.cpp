#include "screens/phase/SelectedPet.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/pets/PetUpgrades.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ScreenNames.hpp"
#include "world/Map.hpp"

#include <algorithm>
#include <string>

PetChoice selectedPetChoice() {
    const SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    return {.school = findSchool(pets.petClass()).value_or(School::Myth), .level = std::max(pets.petLevel(), 0)};
}

PetUpgrade boughtPetUpgrade(const Map& map) {
    const std::string sku = findSelectedPetUpgrade(map.debugName());
    if (sku.empty()) return PetUpgrade::None;
    return sku.starts_with(PURCHASED_CONTENT_MEGA_UPGRADE) ? PetUpgrade::Mega : PetUpgrade::Epic;
}

std::shared_ptr<Clip> selectedPetArt() {
    const SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    const auto& clips = pets.petArtClips();
    const auto found = std::ranges::find(clips, pets.creatureType(), &BrackleRecacher::Pet::artName);
    if (found != clips.end() && found->clip) return found->clip;
    return artLibrary().getDefaultPet(DefaultPet::ofSchool(pets.petClass()).artName);
}

std::string_view firstPetPhase() {
    return SelectedPetInformation::getInstance().hasPet() ? GAME_STATE_PET_PLACEMENT : GAME_STATE_CHOOSE_PET;
}
