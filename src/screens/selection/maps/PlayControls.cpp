#include "screens/selection/maps/PlayControls.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/common/EnergyMeter.hpp"
#include "screens/selection/maps/GamePlayOptionChooser.hpp"
#include "settings/GameEvents.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr Point CHOOSER {402, 322};
constexpr Point COST_BACKING {440, 391};
constexpr Point COST_MIDDLE {505, 404};
constexpr Point METER_BACKING {318, 415};
constexpr Point METER {330.5, 418.5};
constexpr int MAX_ENERGY_WITHOUT_CHARACTER = 50;

PlaySituation presentSituation() {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    const SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    return {
        .loggedIn = LoginInformation::getInstance().loggedIn(),
        .hasPet = pets.hasPet(),
        .trainingAvailable = settings.trainingAvailable,
        .prizeRedemptionAvailable = settings.prizeRedemptionAvailable,
        .energy = SelectedCharacterInformation::getInstance().energy(),
        .energyCost = pets.mapEnergyCost(),
    };
}

} // namespace

PlayControls::PlayControls() : _hasChoice(presentSituation().hasChoice()), _chooser(add<GamePlayOptionChooser>()) {
    ProjectSettings& settings = ProjectSettings::getInstance();
    const PlayMode mode = openingPlayMode(presentSituation(), settings.optionCodesSelected);
    settings.sessionPrizesOnly = mode.sessionPrizesOnly;

    addEnergyDisplays();
    _energyDisplays.setVisible(!mode.sessionPrizesOnly);
    _listenings.on(SelectedCharacterInformation::getInstance(), EVENT_ENERGY_UPDATE, [this] { refresh(); });

    _chooser.setPosition(CHOOSER.x, CHOOSER.y);
    _chooser.setVisible(_hasChoice);
    _listenings.on(_chooser, GamePlayOptionChooser::CHANGE, [this] { choiceChanged(); });
    if (mode.optionCodesSelected) _chooser.selectGameCodes();
    showCost();
}

void PlayControls::addEnergyDisplays() {
    BrackleLibraryProxy& library = artLibrary();
    const SelectedCharacterInformation& character = SelectedCharacterInformation::getInstance();
    const int maxEnergy = character.hasSelectedCharacter() ? character.maxEnergy() : MAX_ENERGY_WITHOUT_CHARACTER;

    _energyDisplays.add<ArtDisplay>(library.energyBackground()).setPosition(METER_BACKING.x, METER_BACKING.y);
    _meter = &_energyDisplays.add<EnergyMeter>(character.energy(), maxEnergy);
    _meter->setPosition(METER.x, METER.y);

    _energyDisplays.add<ArtDisplay>(library.energyCostBack()).setPosition(COST_BACKING.x, COST_BACKING.y);
    _cost = &addLabel(_energyDisplays, "", {.size = 17});
    _cost->setName("energyCost");
}

void PlayControls::update() {
    _meter->update();
}

void PlayControls::refresh() {
    const SelectedCharacterInformation& character = SelectedCharacterInformation::getInstance();
    if (character.hasSelectedCharacter()) _meter->setEnergy(character.energy());
    showCost();
}

void PlayControls::setSliding(bool isSliding) {
    _chooser.setVisible(_hasChoice && !isSliding);
}

PlayOutcome PlayControls::outcome() const {
    const PlayMode mode {ProjectSettings::getInstance().sessionPrizesOnly, !_chooser.playingForTrainingPoints()};
    return decidePlay(presentSituation(), mode);
}

void PlayControls::playForPrizes() {
    ProjectSettings::getInstance().sessionPrizesOnly = true;
    _chooser.selectGameCodes();
}

void PlayControls::choiceChanged() {
    ProjectSettings::getInstance().optionCodesSelected = !_chooser.playingForTrainingPoints();
    showCost();
}

void PlayControls::showCost() {
    const int cost = _chooser.playingForTrainingPoints() ? SelectedPetInformation::getInstance().mapEnergyCost() : 0;
    _cost->setText(toText(cost) + " Energy");
    center(*_cost, COST_MIDDLE);
}
