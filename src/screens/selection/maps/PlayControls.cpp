/*
 * Joins the energy displays and the chooser to the player's data, which lives in shared objects
 * and is read anew for each question. A change in the chooser raises an event; choiceChanged()
 * writes it to optionCodesSelected, from which outcome() later takes it. So a selection made in
 * code takes the same path as one made by the player. refresh() shows the state, and setSliding()
 * afterwards decides whether the chooser is seen.
 */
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
        .chosePrizes = settings.optionCodesSelected,
        .energy = SelectedCharacterInformation::getInstance().energy(),
        .energyCost = pets.mapEnergyCost(),
    };
}

} // namespace

PlayControls::PlayControls() : _chooser(add<GamePlayOptionChooser>()) {
    // The displays must exist before the listeners, whose handlers use _meter and _cost.
    addEnergyDisplays();
    _listenings.on(SelectedCharacterInformation::getInstance(), EVENT_ENERGY_UPDATE, [this] { showEnergy(); });

    _chooser.setPosition(CHOOSER.x, CHOOSER.y);
    _listenings.on(_chooser, GamePlayOptionChooser::CHANGE, [this] { choiceChanged(); });
}

void PlayControls::addEnergyDisplays() {
    BrackleLibraryProxy& library = artLibrary();
    _energyDisplays.add<ArtDisplay>(library.energyBackground()).setPosition(METER_BACKING.x, METER_BACKING.y);
    _meter = &_energyDisplays.add<EnergyMeter>(0, MAX_ENERGY_WITHOUT_CHARACTER);
    _meter->setPosition(METER.x, METER.y);

    _energyDisplays.add<ArtDisplay>(library.energyCostBack()).setPosition(COST_BACKING.x, COST_BACKING.y);
    _cost = &addLabel(_energyDisplays, "", {.size = 17});
    _cost->setName("energyCost");
}

void PlayControls::update() {
    _meter->update();
}

void PlayControls::refresh() {
    const PlaySituation situation = presentSituation();
    _energyDisplays.setVisible(situation.canTrain());
    showEnergy();
    // A login forgets the last player's choice. Either call also shows the cost.
    if (situation.chosePrizes) {
        _chooser.selectGameCodes();
    } else {
        _chooser.selectTrainingPoints();
    }
}

void PlayControls::setSliding(bool isSliding) {
    _chooser.setVisible(presentSituation().hasChoice() && !isSliding);
}

PlayOutcome PlayControls::outcome() const {
    return decidePlay(presentSituation());
}

void PlayControls::choosePrizes() {
    _chooser.selectGameCodes();
}

void PlayControls::choiceChanged() {
    // The chooser answers for training and the setting stands for prizes, hence the negation.
    ProjectSettings::getInstance().optionCodesSelected = !_chooser.playingForTrainingPoints();
    showCost();
}

void PlayControls::showEnergy() {
    const SelectedCharacterInformation& character = SelectedCharacterInformation::getInstance();
    // Without a character the meter keeps what it showed before, which at first is 0 of 50.
    if (!character.hasSelectedCharacter()) return;
    _meter->setMaxEnergy(character.maxEnergy());
    _meter->setEnergy(character.energy());
}

void PlayControls::showCost() {
    // Prizes cost nothing: the label then says "0 Energy", whatever the pet's cost for a map is.
    const int cost = _chooser.playingForTrainingPoints() ? SelectedPetInformation::getInstance().mapEnergyCost() : 0;
    _cost->setText(toText(cost) + " Energy");
    // The width changes with the number, so the label is centred again after each new text.
    center(*_cost, COST_MIDDLE);
}
