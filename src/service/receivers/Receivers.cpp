#include "service/receivers/Receivers.hpp"

#include "base/Xml.hpp"
#include "framework/sound/SoundManager.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/items/AvailableItemInformation.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/LastIndex.hpp"
#include "player/records/ServerResponseParser.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/receivers/PetScores.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ServiceCodes.hpp"
#include "widgets/UiSounds.hpp"

#include <algorithm>
#include <utility>
#include <vector>

namespace Parser = ServerResponseParser;

namespace {

void takeCrowns(const XmlNode& answer) {
    if (Parser::hasCrownsBalanceUpdate(answer))
        LoginInformation::getInstance().setCrowns(Parser::getCrownsBalance(answer));
}

void takeCharacter(const XmlNode& answer) {
    const auto characters = Parser::getCharacterData(answer);
    if (!characters.empty()) SelectedCharacterInformation::getInstance().updateSelectedCharacter(characters.front());
}

void takeSelectedPet(const XmlNode& answer) {
    SelectedPetInformation& selection = SelectedPetInformation::getInstance();
    const auto pets = Parser::getPetData(answer);
    if (!pets.empty() && selection.hasPet()) selection.updateSelectedPetData(pets.front());
}

void takeItems(const XmlNode& answer) {
    LoginInformation::getInstance().updateInventory(Parser::getAccountInventory(answer));
}

void takeSnacks(const XmlNode& answer) {
    AvailableSnackInformation::getInstance().populateSnacks(Parser::getSnackData(answer));
}

/// Leaves out the empty entries. The others keep their positions as indexes, which a purchase sends back.
void takeNames(const std::vector<std::string>& entries, std::vector<std::string>& names, std::vector<int>& indexes) {
    names.clear();
    indexes.clear();
    int position = 0;
    for (const std::string& entry : entries) {
        if (!entry.empty()) {
            names.push_back(entry);
            indexes.push_back(position);
        }
        ++position;
    }
}

} // namespace

void FirstRunReceiver::sendRefusal(ServerComErrorEvent& refusal) {
    if (refusal.errorCode == ServerComErrorEvent::NO_CODE) refusal.errorMessage.clear();
    BrackleReceiver::sendRefusal(refusal);
}

void IsContractValidReceiver::noteStatusRefused() {
    ProjectSettings::getInstance().versionNumberInvalid = true;
}

void MapsCompletedReceiver::apply(const XmlNode& answer) {
    LoginInformation& login = LoginInformation::getInstance();
    // On a slow line, somebody else may have logged in meanwhile.
    if (!login.validateClientSessionId(_clientSessionId)) return;
    auto mapIds = Parser::getMapsCompleted(answer);
    if (!mapIds.empty()) login.setMapsCompleted(std::move(mapIds));
}

void PetListReceiver::apply(const XmlNode& answer) {
    SelectedPetInformation& selection = SelectedPetInformation::getInstance();
    const std::string chosenId = selection.petId();
    if (auto pets = Parser::getPetData(answer); !pets.empty()) {
        // What the selected pet has gained since the last answer is shown like any other gain.
        const int index = lastIndexOf(pets, &PetData::petId, chosenId);
        if (index >= 0) selection.updateSelectedPetData(pets[index]);
        selection.populatePets(std::move(pets));
        takePetScores(answer);
    }
    takeCrowns(answer);
    takeCharacter(answer);

    // The equipped pet is the one that has played last. The player may have chosen another one since.
    const bool isChosenListed = lastIndexOf(selection.allPetData(), &PetData::petId, chosenId) >= 0;
    const std::string selectedId = isChosenListed ? chosenId : Parser::getEquippedPetId(answer);
    if (selectedId.empty()) {
        MapScoreInformation::getInstance().setSelectedPet(NO_PETS_SCORE_ID);
    } else {
        selection.selectPetByPetId(selectedId);
    }
}

void UpdateCharacterReceiver::apply(const XmlNode& answer) {
    takeCrowns(answer);
    takeCharacter(answer);
    if (Parser::hasInventoryUpdate(answer)) takeItems(answer);
}

void StartMinigameReceiver::apply(const XmlNode& answer) {
    takeSelectedPet(answer);
    takeCrowns(answer);
    takeCharacter(answer);
    SelectedPetInformation& selection = SelectedPetInformation::getInstance();
    selection.equippedPetId = selection.petId();
    AccountSync::getInstance().markOutdated(AccountPart::OPEN_GAME);
}

void StartMinigameForCodesReceiver::apply(const XmlNode& answer) {
    LoginInformation::getInstance().playForCodesGameId = Parser::getCurrentGameId(answer);
}

void PetTrainingRewardsReceiver::noteSessionMatched() {
    SelectedPetInformation::getInstance().equippedPetId.clear();
}

void PetTrainingRewardsReceiver::apply(const XmlNode& answer) {
    takeSelectedPet(answer);
    takeCrowns(answer);
    takeCharacter(answer);
    takeSnacks(answer);
}

void BuySnackReceiver::apply(const XmlNode& answer) {
    takeCrowns(answer);
    takeCharacter(answer);
    takeSnacks(answer);
}

void UseSnackReceiver::apply(const XmlNode& answer) {
    if (Parser::hasPetUpdate(answer)) {
        takeSelectedPet(answer);
        SelectedPetInformation::getInstance().checkSnackEnjoyment(Parser::getAttributeGain(answer));
    }
    takeCrowns(answer);
    takeCharacter(answer);
    AvailableSnackInformation::getInstance().recordFeeding();
}

void BuyCrownShopItemReceiver::apply(const XmlNode& answer) {
    takeCrowns(answer);
    takeItems(answer);
    takeCharacter(answer);
    if (Parser::hasPetUpdate(answer)) SelectedPetInformation::getInstance().addNewPets(Parser::getPetData(answer));
}

void BuyCrownShopItemReceiver::sendComplete(const std::string& answer) {
    BrackleReceiver::sendComplete(answer);
    playSound("positivePurchase");
}

void PetNamesReceiver::apply(const XmlNode& answer) {
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.petNamesReceived = true;
    takeNames(Parser::getPetNamesA(answer), settings.petNamesA, settings.petIndexesA);
    takeNames(Parser::getPetNamesC(answer), settings.petNamesC, settings.petIndexesC);
    // Two quotes stand for the choice of no first name.
    std::ranges::replace(settings.petNamesA, std::string(R"("")"), std::string(" "));
}

void BuyEnergyReceiver::apply(const XmlNode& answer) {
    takeCrowns(answer);
    takeCharacter(answer);
}

void ConsumeInventoryItemReceiver::apply(const XmlNode& answer) {
    takeItems(answer);
}

void CrownsPricesReceiver::apply(const XmlNode& answer) {
    AvailableItemInformation::getInstance().populateItems(Parser::getCrownShopItems(answer));
}
