#include "service/sequences/StoredSession.hpp"

#include "base/Strings.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"

#include <algorithm>
#include <cstddef>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace {

constexpr std::string_view BUILD_NUMBER_FIELD = "buildNumber";
/// The parts of a build number that make its version. Builds of one version share their stored data.
constexpr std::size_t VERSION_PARTS = 3;

double now() {
    return Device::current().clock().wallTime();
}

std::vector<std::string> versionOf(std::string_view buildNumber) {
    std::vector<std::string> parts = split(buildNumber, ".");
    parts.resize(VERSION_PARTS);
    return parts;
}

/// Returns whether the last run had the same version.
bool noteVersion() {
    const auto record = openRecord(SHARED_OBJECT_SYSTEM_INFO);
    if (!record) return false;
    if (versionOf(record->get(BUILD_NUMBER_FIELD).textOr("")) == versionOf(ProjectSettings::BUILD_NUMBER)) return true;
    record->set(BUILD_NUMBER_FIELD, {std::string(ProjectSettings::BUILD_NUMBER)});
    return false;
}

void restoreCharacters(std::vector<CharacterData> characters, const std::string& lastId, double storedTime) {
    SelectedCharacterInformation& selection = SelectedCharacterInformation::getInstance();
    selection.populateCharacters(std::move(characters));
    if (lastId.empty()) return;
    selection.selectCharacterByCharId(lastId);
    selection.checkEnergyLevelFromStoredTime(storedTime);
}

void restorePets(std::vector<PetData> pets, const std::string& lastId) {
    // An egg that hatched while the game was closed arms no timer, so nobody else would ask for the new pet.
    const auto hasHatched = [](const PetData& pet) { return pet.isEgg() && pet.hatchTime < 0; };
    const bool needsReload = std::ranges::any_of(pets, hasHatched);

    SelectedPetInformation& selection = SelectedPetInformation::getInstance();
    selection.populatePets(std::move(pets));
    if (!lastId.empty()) selection.selectPetByPetId(lastId);
    if (needsReload) ProjectSettings::getInstance().reloadPetData = true;
}

} // namespace

std::optional<LoginData> StoredSession::findReusable() {
    if (!ProjectSettings::getInstance().hasWebServerConnection || !noteVersion()) return std::nullopt;
    const auto session = openRecord(SHARED_OBJECT_SESSION_DATA);
    if (!session) return std::nullopt;

    LoginData login = SharedObjectReader::getLogin(*session);
    const double storedTime = session->get(StoredField::TIME).realOr(0);
    if (login.sessionId.empty() || login.clientSessionId.empty() || storedTime == 0) return std::nullopt;
    if (now() - storedTime >= MAXIMUM_LOGIN_VALID_TIME) return std::nullopt;
    return login;
}

bool StoredSession::restorePlayer() {
    const auto session = openRecord(SHARED_OBJECT_SESSION_DATA);
    const auto player = openRecord(SHARED_OBJECT_PLAYER_INFO);
    if (!session || !player) return false;
    auto characters = SharedObjectReader::getCharList(*player);
    if (!characters) return false;

    // All is read first, because each step below writes the records anew.
    const double storedTime = session->get(StoredField::TIME).realOr(0);
    const std::string lastCharId = player->get(StoredField::LAST_CHAR_ID).textOr("");
    const std::string lastPetId = player->get(StoredField::LAST_PET_ID).textOr("");
    auto pets = SharedObjectReader::getPetList(*player);
    const int outdatedParts = session->get(StoredField::OUTDATED_PARTS).integerOr(0);
    MapScoreInformation::getInstance().restorePetMapScores(*player);

    // This selects the scores of play without a pet. Selecting the pet then selects its own.
    LoginInformation::getInstance().restoreLogin(SharedObjectReader::getLogin(*session));
    restoreCharacters(*std::move(characters), lastCharId, storedTime);
    if (pets) restorePets(*std::move(pets), lastPetId);
    AccountSync& account = AccountSync::getInstance();
    if (pets) account.markFresh(AccountPart::PETS);
    account.markOutdated(outdatedParts);
    return true;
}
