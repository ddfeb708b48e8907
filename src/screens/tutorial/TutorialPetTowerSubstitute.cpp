/*
 * Offers a row of pet cards while a signpost marks the help button. A chosen card reports through
 * its callback to pick(), which stores the pet and sends EVENT_NEXT, and going back to the start
 * clears that choice together with its art. The taps that reach tapped() are handed on to the game
 * UI.
 */
#include "screens/tutorial/TutorialPetTowerSubstitute.hpp"

#include "hud/GameUI.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "screens/phase/PetCardRow.hpp"
#include "screens/tutorial/Signpost.hpp"
#include "settings/GameEvents.hpp"
#include "settings/GameTexts.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double CARDS_TOP = 130;
constexpr double CARD_GAP = 50;

SectionFraming stepFraming() {
    return {
        .dialogText = GameTexts::getTutorialText("petGuardianSubstitute"),
        .gameUIVisible = true,
        .helpButtonVisible = true,
    };
}

} // namespace

TutorialPetTowerSubstitute::TutorialPetTowerSubstitute(IGameHost& game)
    : AbstractTutorialSection(game, "TutorialPetTowerSubstitute", stepFraming()) {}

void TutorialPetTowerSubstitute::restoreToInitialState() {
    SelectedPetInformation::getInstance().clearSelectedPet(SelectedPetInformation::ClearArt::Yes);
}

void TutorialPetTowerSubstitute::build() {
    _signpost = &add<Signpost>(Landmark::HelpButton, &BrackleLibraryProxy::demoDialogTowerInfo, _game.gameUI());

    auto& row = add<PetCardRow>(PetCardRow::OFFERED, CARD_GAP, [this](std::string_view pet) { pick(pet); });
    centerX(row);
    row.setY(CARDS_TOP);

    addBackButton();
    lockMenus();
}

void TutorialPetTowerSubstitute::pick(std::string_view pet) {
    // The pet is stored before the event goes out, so that whoever handles EVENT_NEXT already
    // finds it selected.
    SelectedPetInformation::getInstance().setNonPlayerPet(pet);
    send(EVENT_NEXT);
}

void TutorialPetTowerSubstitute::step() {
    _signpost->update();
}

void TutorialPetTowerSubstitute::tapped(Point tap) {
    _game.gameUI().checkClick(tap);
}
