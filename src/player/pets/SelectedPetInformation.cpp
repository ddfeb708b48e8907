#include "player/pets/SelectedPetInformation.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/records/LastIndex.hpp"
#include "player/records/Merge.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"

#include <algorithm>
#include <iterator>
#include <utility>

namespace {

constexpr int ENERGY_PER_LEVEL = 2;
constexpr int MAX_ENERGY_COST = 10;

struct Growth {
    int PetData::*value;
    int AttributeGainData::*gain;
};

constexpr Growth GROWTHS[] {
    {&PetData::strength, &AttributeGainData::strength}, {&PetData::agility, &AttributeGainData::agility},
    {&PetData::will, &AttributeGainData::will},         {&PetData::intellect, &AttributeGainData::intellect},
    {&PetData::power, &AttributeGainData::power},       {&PetData::exp, &AttributeGainData::experience},
};

/// A pet at the first level whose numbers are all 0.
PetData blankPet() {
    return {
        .exp = 0,
        .nextLevel = 0,
        .level = 0,
        .strength = 0,
        .maxStrength = 0,
        .agility = 0,
        .maxAgility = 0,
        .will = 0,
        .maxWill = 0,
        .intellect = 0,
        .maxIntellect = 0,
        .power = 0,
        .maxPower = 0,
        .eggColor = 0,
        .hatchTime = 0,
    };
}

/// Both numbers come from outside, so their difference may not fit into an int.
int excess(int fed, int listed) {
    return fed > -1 ? toInt(0.0 + fed - listed) : 0;
}

std::string lastOf(const std::vector<std::string>& names) {
    return names.empty() ? "" : names.back();
}

} // namespace

SelectedPetInformation& SelectedPetInformation::getInstance() {
    static auto& instance = *new SelectedPetInformation;
    return instance;
}

SelectedPetInformation::SelectedPetInformation()
    : _hatching(_hatchTimer.on(EventType::TIMER, [this] { hatch(); })), _art([this] { return petId(); }) {}

void SelectedPetInformation::populatePets(std::vector<PetData> pets) {
    _hatchTimer.stop();
    const bool isReload = std::exchange(ProjectSettings::getInstance().reloadPetData, false);
    if (_usingNonPlayerPet) {
        _waitingPets = std::move(pets);
        store();
        return;
    }
    if (hasPet() && !_unlisted) _unlisted = selectedRecord();
    _pets = std::move(pets);
    _art.clear();
    store();
    // An egg that still has no time left after a reload would have the list loaded again and again.
    armHatchTimer(isReload ? 1 : 0);
}

void SelectedPetInformation::addNewPets(std::vector<PetData> pets) {
    if (_waitingPets) {
        // The waiting list will replace the present one, so the bought pets must join it.
        _waitingPets->insert(_waitingPets->end(), pets.rbegin(), pets.rend());
        store();
    } else if (_pets.empty()) {
        populatePets(std::move(pets));
    } else {
        _pets.insert(_pets.end(), pets.rbegin(), pets.rend());
        store();
        armHatchTimer(0);
    }
}

void SelectedPetInformation::selectPetByPetId(std::string_view id) {
    if (_usingNonPlayerPet) {
        _waitingPetId = id;
        store();
        return;
    }
    const int index = lastIndexOf(_pets, &PetData::petId, id);
    if (index < 0) return;
    if (id == petId()) {
        // A new list has the same pet selected again. Its gains stay, and a notice about its art is not repeated.
        _unlisted.reset();
        equippedPetId.clear();
    } else if (hasPet()) {
        clearSelectedPet(ClearArt::No);
    }
    _selectedIndex = index;
    MapScoreInformation::getInstance().setSelectedPet(petId());
    store();
}

void SelectedPetInformation::setNonPlayerPet(std::string_view artName) {
    const DefaultPet* const builtIn = DefaultPet::withArtName(artName);
    if (!builtIn) {
        ErrorReporter::getInstance().reportError(
            "SelectedPetInformation.setNonPlayerPet: unable to set undefined pet - " + std::string(artName));
    }
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.defaultPetId = builtIn->id;
    PetData pet = blankPet();
    pet.petName = builtIn->artName;
    pet.graphicsLoadPath = builtIn->artName;
    pet.setSchool(builtIn->school);
    if (settings.build.testing) pet.level = settings.startingPetGuardianLevel - 1;

    _art.clear();
    _art.load({pet}, nullptr);
    _unlisted = std::move(pet);
    _selectedIndex = 0;
    _usingNonPlayerPet = true;
}

void SelectedPetInformation::clearSelectedPet(ClearArt clearArt) {
    _selectedIndex = -1;
    _unlisted.reset();
    _gains.reset();
    equippedPetId.clear();
    ProjectSettings::getInstance().petGraphicsNotificationShown = false;
    if (clearArt == ClearArt::Yes) _art.clear();
    _usingNonPlayerPet = false;
    applyWhatWaited();
}

void SelectedPetInformation::applyWhatWaited() {
    auto pets = std::exchange(_waitingPets, std::nullopt);
    const auto id = std::exchange(_waitingPetId, std::nullopt);
    if (pets) populatePets(*std::move(pets));
    if (id) selectPetByPetId(*id);
}

void SelectedPetInformation::clear() {
    _waitingPets.reset();
    _waitingPetId.reset();
    clearSelectedPet(ClearArt::Yes);
    _pets.clear();
    store();
}

void SelectedPetInformation::forgetPets() {
    if (_usingNonPlayerPet) {
        _waitingPetId.reset();
        populatePets({});
    } else {
        clear();
    }
}

void SelectedPetInformation::armHatchTimer(int shortestTime) {
    const PetData* next = nullptr;
    for (const PetData& pet : _pets) {
        if (pet.isEgg() && pet.hatchTime >= shortestTime && (!next || pet.hatchTime <= next->hatchTime)) next = &pet;
    }
    if (!next) return;
    _awaitedHatchTime = next->endHatchTime;
    _hatchTimer.setPeriod(0.0 + next->hatchTime + PetData::HATCH_MARGIN);
    _hatchTimer.start();
}

void SelectedPetInformation::verifyHatchTimer() {
    if (_hatchTimer.running() && _awaitedHatchTime <= Device::current().clock().wallTime()) hatch();
}

void SelectedPetInformation::hatch() {
    _hatchTimer.stop();
    ProjectSettings::getInstance().reloadPetData = true;
    send(HATCHED);
}

const PetData& SelectedPetInformation::selectedPet() const {
    static const PetData NO_PET = blankPet();
    if (!hasPet()) return NO_PET;
    return _unlisted ? *_unlisted : _pets[_selectedIndex];
}

PetData& SelectedPetInformation::selectedRecord() {
    return _unlisted ? *_unlisted : _pets[_selectedIndex];
}

std::string SelectedPetInformation::getMostRecentTalentName() const {
    return lastOf(selectedPet().talentNames);
}

std::string SelectedPetInformation::getMostRecentPawdashTalentName() const {
    return lastOf(selectedPet().pawdashTalentNames);
}

int SelectedPetInformation::mapEnergyCost() const {
    if (selectedPet().isEgg()) return 0;
    return std::min((petLevel() + 1) * ENERGY_PER_LEVEL, MAX_ENERGY_COST);
}

bool SelectedPetInformation::hasStatsMaxedOut() const {
    return petLevel() == PetData::MAX_LEVEL && strength() >= maxStrength() && agility() >= maxAgility()
        && will() >= maxWill() && intellect() >= maxIntellect() && power() >= maxPower();
}

void SelectedPetInformation::updateSelectedPetData(const PetData& update) {
    if (!hasPet()) return;
    addGains(update);
    PetData& pet = selectedRecord();
    if (update.petLevel() > pet.petLevel()) _petLevelChanged = true;
    mergeSent(pet.level, update.petLevel());
    mergeSent(pet.nextLevel, update.nextLevel);
    mergeSent(pet.petClass, update.petClass);
    mergeSent(pet.petName, update.petName);
    mergeSent(pet.talentNames, update.talentNames);
    mergeSent(pet.pawdashTalentNames, update.pawdashTalentNames);
    if (update.hatchTime > 0) pet.hatchTime = update.hatchTime;
    store();
}

void SelectedPetInformation::addGains(const PetData& update) {
    PetData& pet = selectedRecord();
    AttributeGainData gains = _gains.value_or(AttributeGainData {});
    for (const auto [value, gain] : GROWTHS) {
        gains.*gain = toInt(0.0 + gains.*gain + excess(update.*value, pet.*value));
        mergeSent(pet.*value, update.*value);
    }
    _gains = gains;
}

void SelectedPetInformation::clearAttributeGains() {
    _gains.reset();
    lastSnackUsed.reset();
    growthBeforeSnack.reset();
    _snackEnjoyment = 0;
}

void SelectedPetInformation::checkSnackEnjoyment(const AttributeGainData& gains) {
    if (!lastSnackUsed) return;
    const int extraExperience = excess(gains.experience, lastSnackUsed->attributeGains.experience);
    const int extraPower = excess(gains.power, lastSnackUsed->attributeGains.power);
    if (extraExperience > extraPower) {
        _snackEnjoyment = extraExperience;
    } else if (extraPower > 0) {
        _snackEnjoyment = extraPower;
    }
}

void SelectedPetInformation::loadSelectedPetGraphics(std::function<void()> callback) {
    if (!hasPet() || _art.isSettled(selectedPet())) {
        callback();
        return;
    }
    _art.load({selectedPet()}, std::move(callback));
}

void SelectedPetInformation::loadAllGraphics(std::function<void()> callback) {
    if (_art.isLoading()) return;
    std::vector<PetData> pets = _pets;
    if (_unlisted) pets.push_back(*_unlisted);
    _art.load(pets, std::move(callback));
}

bool SelectedPetInformation::selectedPetGraphicLoaded() const {
    return hasPet() && !_usingNonPlayerPet && _art.isSettled(selectedPet());
}

bool SelectedPetInformation::allGraphicsLoaded() const {
    return std::ranges::all_of(_pets, [this](const PetData& pet) { return _art.isSettled(pet); });
}

Picture SelectedPetInformation::getPetIcon(int index) const {
    if (_usingNonPlayerPet && index == _selectedIndex) return _art.icon(selectedPet());
    if (index < 0 || index >= std::ssize(_pets)) return PetArt::unknownIcon();
    return _art.icon(_pets[index]);
}

std::string SelectedPetInformation::errorPetName() const {
    return errorLoadingPet() ? std::string(fallback()->printedName) : "";
}

std::string SelectedPetInformation::errorCreatureName() const {
    return errorLoadingPet() ? std::string(fallback()->artName) : "";
}

void SelectedPetInformation::store() const {
    const auto record = openRecord(SHARED_OBJECT_PLAYER_INFO);
    if (!record) return;
    // The next start knows no substitute, so what waits for the end of that counts already.
    const std::string lastPetId = _usingNonPlayerPet ? _waitingPetId.value_or("") : petId();
    record->set(StoredField::PETS, SharedObjectReader::convertPetList(_waitingPets.value_or(_pets)));
    record->set(StoredField::LAST_PET_ID, lastPetId.empty() ? RecordValue {} : RecordValue {lastPetId});
}
