/*
 * Leaves the map taps to a PetPlacer and reacts to what it reports: a selection dismisses the
 * title, and a placement concludes the step. The event for the next section is not sent from the
 * tap but from step(), once the conclusion shows there.
 */
#include "screens/tutorial/TutorialPlaceYourPet.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battle/Battle.hpp"
#include "screens/phase/FadingTitle.hpp"
#include "screens/phase/PetPlacer.hpp"
#include "screens/phase/SelectedPet.hpp"
#include "settings/GameEvents.hpp"

namespace {

constexpr SectionFraming PLACEMENT_FRAMING {.gameUIVisible = true, .overlayVisible = false, .panControlsActive = false};

} // namespace

TutorialPlaceYourPet::TutorialPlaceYourPet(IGameHost& game)
    : AbstractTutorialSection(game, "TutorialPlaceYourPet", PLACEMENT_FRAMING) {}

void TutorialPlaceYourPet::restoreToInitialState() {
    _game.battle().removePetTower();
}

void TutorialPlaceYourPet::build() {
    _placer = &add<PetPlacer>(_game, selectedPetChoice(), PetPlacer::Callout::Shown);
    _title = &add<FadingTitle>(artLibrary().petPlacementTitle());
    addBackButton();
}

void TutorialPlaceYourPet::step() {
    // Returning here holds back the title, the placer and also EVENT_NEXT, so a step never ends
    // during a pause.
    if (paused()) return;
    _title->update();
    _placer->update();
    if (isConcluded()) send(EVENT_NEXT);
}

void TutorialPlaceYourPet::tapped(Point tap) {
    const PetPlacer::Tap outcome = _placer->tap(tap);
    if (outcome == PetPlacer::Tap::Selected) _title->dismiss();
    if (outcome == PetPlacer::Tap::Placed) conclude();
}
