/*
 * Shows the selected pet's experience and its five attributes as a column of bars, each with its
 * value and the latest gain. The table STATS ties each attribute's label, icon and data fields
 * together, and the constructor makes one bar for each entry. The bars start at zero until
 * showValuesAndGains() or showExperience() fills them, and update() passes each tick on to them.
 */
#include "screens/rewards/training/PetStatColumn.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/pets/SelectedPetInformation.hpp"

#include <cstddef>
#include <string_view>

namespace {

using Library = BrackleLibraryProxy;
using Gains = AttributeGainData;

constexpr double ROW_HEIGHT = 50;

// The pointers to members let one loop read each attribute from the pet and from its gains.
struct Stat {
    std::string_view label;
    ArtGetter icon;
    int PetData::*value;
    int PetData::*maximum;
    int Gains::*gain;
};

constexpr Stat STATS[] {
    {"Strength", &Library::iconStrength, &PetData::strength, &PetData::maxStrength, &Gains::strength},
    {"Intellect", &Library::iconIntellect, &PetData::intellect, &PetData::maxIntellect, &Gains::intellect},
    {"Agility", &Library::iconAgility, &PetData::agility, &PetData::maxAgility, &Gains::agility},
    {"Will", &Library::iconWill, &PetData::will, &PetData::maxWill, &Gains::will},
    {"Power", &Library::iconPower, &PetData::power, &PetData::maxPower, &Gains::power},
};

PlayerStats& addBar(Container& column, std::string_view label, const std::shared_ptr<Clip>& icon) {
    // The count is taken before the bar is added, so Experience lands at 0, Strength at 50 and
    // Power at 250.
    const double top = column.childCount() * ROW_HEIGHT;
    auto& bar = column.add<PlayerStats>(label, 0, 0, icon);
    bar.setName(label);
    bar.setY(top);
    return bar;
}

} // namespace

PetStatColumn::PetStatColumn() : _experience(addBar(*this, "Experience", Library::getInstance().iconExperience())) {
    // The bars must keep the order of STATS, because showValuesAndGains() pairs the two by index.
    for (const Stat& stat : STATS) _stats.push_back(&addBar(*this, stat.label, (Library::getInstance().*stat.icon)()));
}

// A new level is remembered once seen, so later calls go on showing the whole experience as gain
// even if the selection no longer reports the change. With no gains recorded, the attributes show
// a gain of 0.
void PetStatColumn::showValuesAndGains() {
    const SelectedPetInformation& selection = SelectedPetInformation::getInstance();
    const PetData& pet = selection.selectedPet();
    const Gains gains = selection.rewardAttributeGains().value_or(Gains {});

    showExperience();
    // On a new level the experience starts afresh, so all of it is gain.
    _hasNewLevel = _hasNewLevel || selection.petLevelChanged();
    _experience.setStatChangeAmount(_hasNewLevel ? pet.exp : gains.experience);
    for (std::size_t i = 0; i < _stats.size(); ++i) {
        _stats[i]->setStatValue(pet.*STATS[i].value, pet.*STATS[i].maximum);
        _stats[i]->setStatChangeAmount(gains.*STATS[i].gain);
    }
}

void PetStatColumn::showExperience() {
    const PetData& pet = SelectedPetInformation::getInstance().selectedPet();
    // A next level of 0, or one below the experience already held, means there is no goal to show.
    // With 120 experience and a next level of 100 the divider is hidden, and nothing here brings
    // it back.
    const bool hasNextLevel = pet.nextLevel != 0 && pet.nextLevel >= pet.exp;
    if (!hasNextLevel) _experience.hideStatDivider = true;
    _experience.setStatValue(pet.exp, pet.nextLevel);
}

void PetStatColumn::update() {
    _experience.update();
    for (PlayerStats* bar : _stats) bar->update();
}
