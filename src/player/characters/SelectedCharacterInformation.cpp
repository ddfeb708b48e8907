/*
 * Keeps the account's characters and which of them is selected, and gives that one energy as time
 * passes. The selection is an index into the list, but a copy in _unlisted takes precedence once a
 * new list lacks the character. Reads go through selectedCharacter() and changes through
 * selectedRecord(), so both follow that rule. Energy is worked out from wall time when one of the
 * check methods is called; _periodStart marks where the running period began.
 */
#include "player/characters/SelectedCharacterInformation.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/LastIndex.hpp"
#include "player/records/Merge.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/GameEvents.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

double wallTime() {
    return Device::current().clock().wallTime();
}

} // namespace

SelectedCharacterInformation& SelectedCharacterInformation::getInstance() {
    static auto& instance = *new SelectedCharacterInformation;
    return instance;
}

void SelectedCharacterInformation::populateCharacters(std::vector<CharacterData> characters) {
    // The index belongs to the old list, so the record is copied before the list is replaced. If
    // the id is found again, selecting it drops the copy; otherwise the copy stays selected.
    if (hasSelectedCharacter() && !_unlisted) _unlisted = selectedRecord();
    _characters = std::move(characters);
    storeCharacters();
    if (hasSelectedCharacter()) selectCharacterByCharId(charId());
}

bool SelectedCharacterInformation::selectCharacterByCharId(std::string_view id) {
    const int index = lastIndexOf(_characters, &CharacterData::charId, id);
    if (index < 0) {
        ErrorReporter::getInstance().reportWarning(
            "SelectedCharacterInformation.selectCharacterByCharId: no character in the list matched the id - "
            + std::string(id));
        return false;
    }
    // Must come before the index changes, while charId() still names the previous character.
    // Selecting the same one again keeps its pets and snacks.
    if (id != charId()) forgetBelongings();
    _selectedIndex = index;
    _unlisted.reset();
    startEnergyPeriod();
    // Uses charId() and not `id`, which may point into the _unlisted record that was just dropped.
    storeField(SHARED_OBJECT_PLAYER_INFO, StoredField::LAST_CHAR_ID, {charId()});
    return true;
}

void SelectedCharacterInformation::forgetBelongings() {
    // Against another character's list, a new snack pack would seem to hold the wrong ones.
    AvailableSnackInformation::getInstance().clearSnacks();
    SelectedPetInformation::getInstance().forgetPets();
    AccountSync::getInstance().markOutdated(AccountPart::PETS);
}

void SelectedCharacterInformation::updateSelectedCharacter(const CharacterData& update) {
    if (!hasSelectedCharacter()) return;
    CharacterData& character = selectedRecord();
    // The maximum goes first, because setting the energy is capped by it. When 5 of 5 becomes 8 of
    // 10, the other order would stop at 5.
    mergeSent(character.maxEnergy, update.maxEnergy);
    // -1 stands for no value, while 0 is a real amount.
    if (update.energy > -1) {
        character.setEnergy(update.energy);
        LoginInformation::getInstance().updateTimeStamp();
        startEnergyPeriod();
    }
    mergeSent(character.level, update.level);
    mergeSent(character.name, update.name);
    mergeSent(character.school, update.school);
    storeCharacters();
}

void SelectedCharacterInformation::clearSelectedCharacter() {
    _selectedIndex = -1;
    _unlisted.reset();
}

void SelectedCharacterInformation::clear() {
    clearSelectedCharacter();
    _characters.clear();
    // Without a list, the next start knows that no player is stored.
    storeField(SHARED_OBJECT_PLAYER_INFO, StoredField::CHARACTERS, {});
    storeField(SHARED_OBJECT_PLAYER_INFO, StoredField::LAST_CHAR_ID, {});
}

void SelectedCharacterInformation::checkEnergyTimer() {
    if (!hasSelectedCharacter() || energy() >= maxEnergy()) return;
    // Decided before crediting, which moves _periodStart.
    const bool isDue = wallTime() >= _periodStart + _energyPeriod;
    creditEnergySince(_periodStart);
    if (isDue) send(EVENT_ENERGY_UPDATE);
}

void SelectedCharacterInformation::checkEnergyLevelFromStoredTime(double storedTime) {
    if (hasSelectedCharacter()) creditEnergySince(storedTime);
}

const CharacterData& SelectedCharacterInformation::selectedCharacter() const {
    static const CharacterData NOBODY {.energy = 0, .maxEnergy = 0, .level = 0};
    if (!hasSelectedCharacter()) return NOBODY;
    return _unlisted ? *_unlisted : _characters[_selectedIndex];
}

void SelectedCharacterInformation::setEnergy(int energy) {
    if (hasSelectedCharacter()) selectedRecord().setEnergy(energy);
}

// Does not check for a selection: callers do so first, as an index of -1 would reach outside the
// list.
CharacterData& SelectedCharacterInformation::selectedRecord() {
    return _unlisted ? *_unlisted : _characters[_selectedIndex];
}

// The length is fixed here, so a change of subscription counts from the next start.
void SelectedCharacterInformation::startEnergyPeriod() {
    const bool isSubscriber = LoginInformation::getInstance().isSubscriber();
    _energyPeriod = isSubscriber ? ProjectSettings::energyTimeSubscriber() : ProjectSettings::energyTimeFreePlay();
    _periodStart = wallTime();
}

// Credits whole periods and keeps the remainder. With a period of 600000 and 1500000 elapsed, it
// gives 2 points and sets the start 300000 before now. A start in the future counts as no time
// elapsed.
void SelectedCharacterInformation::creditEnergySince(double start) {
    const double time = wallTime();
    const double elapsed = std::max(time - start, 0.0);
    // The clock has been set back. Nobody knows how much time has passed, but the service knows the energy.
    if (start > time) AccountSync::getInstance().markOutdated(AccountPart::PETS);
    const double points = std::floor(elapsed / _energyPeriod);
    const double rest = std::fmod(elapsed, _energyPeriod);
    // The update restarts the period at the present time, so _periodStart has to be set after it.
    if (points > 0) updateSelectedCharacter({.energy = toInt(std::min<double>(energy() + points, maxEnergy()))});
    // The time that is left over counts towards the next point.
    _periodStart = time - std::min<double>(rest, _energyPeriod);
}

// Writes the list only; a character held in _unlisted is not part of it.
void SelectedCharacterInformation::storeCharacters() const {
    storeField(SHARED_OBJECT_PLAYER_INFO, StoredField::CHARACTERS, SharedObjectReader::convertCharList(_characters));
}
