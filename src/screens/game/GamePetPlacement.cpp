/*
 * Turns taps on the map into a place for the pet. A tap goes to the PetPlacer, whose outcome
 * either dismisses the title or leads on to planning. The HUD is updated with 0, so no time passes
 * for it, while the battlefield goes on moving. The exit callback captures this phase and must be
 * cleared in released().
 */
#include "screens/game/GamePetPlacement.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Battlefield.hpp"
#include "hud/GameUI.hpp"
#include "hud/Placement.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/game/Game.hpp"
#include "screens/phase/FadingTitle.hpp"
#include "screens/phase/PetPlacer.hpp"
#include "screens/phase/SelectedPet.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ScreenNames.hpp"
#include "world/Map.hpp"

#include <string>

namespace {

PetPlacer& addPlacer(Container& parent, Game& game) {
    PetChoice pet = selectedPetChoice();
    pet.upgrade = boughtPetUpgrade(game.map());
    // Only challenge 1 counts as easy here; at other levels the callout stays hidden.
    const bool isEasy = game.map().challenge() == 1;
    return parent.add<PetPlacer>(game, pet, isEasy ? PetPlacer::Callout::Shown : PetPlacer::Callout::Hidden);
}

} // namespace

struct GamePetPlacement::View : ScreenView {
    // Members are set up in the order of their declaration, so the placer is added to the view
    // before the title and the back button.
    explicit View(Game& game) : placer(addPlacer(*this, game)) {}

    /// It is hidden while the notice about the pet's art is open.
    PetPlacer& placer;
    FadingTitle& title = add<FadingTitle>(artLibrary().petPlacementTitle());
    IButton& back = addBackButton(*this);
};

GamePetPlacement::GamePetPlacement(Game& game) : GamePhase(game, GAME_STATE_PET_PLACEMENT) {}

void GamePetPlacement::build(std::string_view) {
    View& view = makeView<View>(_game);
    _game.setPanControlsActive(false);
    _game.gameUI().initPowerUps(false);
    _game.gameUI().gameExitCallback = [this] { leaveFor(MAP_SELECTION_STATE); };

    view.buttons.adopt(
        view.back, [this] { goBack(); }, {.timing = TapTiming::Delayed, .clickSound = SOUND_SMALL_CLICK});
    view.listenings.on(_game.tapSurface(), EventType::RELEASE, [this] { tap(pointerIn(_game.zoomLayer())); });
    explainMissingArt(view);
    if (ProjectSettings::getInstance().build.mapScreenCapMode) view.setVisible(false);
}

void GamePetPlacement::explainMissingArt(View& view) {
    const SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    ProjectSettings& settings = ProjectSettings::getInstance();
    if (!pets.errorLoadingPet() || settings.petGraphicsNotificationShown) return;
    // Marked before the notice opens, so that coming back to this phase does not show it again.
    settings.petGraphicsNotificationShown = true;
    // While the placer is hidden, step() holds both it and the title still, so the title does not
    // run on behind the notice.
    view.placer.setVisible(false);
    view.question = showNotice(std::string(settings.texts.petNotAvailableText) + pets.errorPetName() + ".", [&view] {
        view.placer.setVisible(true);
        view.placer.showRange();
    });
}

void GamePetPlacement::tap(Point point) {
    View& view = viewAs<View>();
    // A release over the back button must not also choose the tile beneath it.
    if (DialogPopup::getInstance().open() || view.back.hitArea().contains(point)) return;
    const PetPlacer::Tap outcome = view.placer.tap(point);
    if (outcome == PetPlacer::Tap::Selected) view.title.dismiss();
    if (outcome == PetPlacer::Tap::Placed) leaveFor(GAME_STATE_PLANNING);
}

void GamePetPlacement::goBack() {
    if (LoginInformation::getInstance().loggedIn()) {
        _game.gameUI().addExitMapDialog();
        return;
    }
    // A player who is not logged in goes back to the cards, so the present choice is cleared
    // first.
    SelectedPetInformation::getInstance().clearSelectedPet(SelectedPetInformation::ClearArt::Yes);
    leaveFor(GAME_STATE_CHOOSE_PET);
}

void GamePetPlacement::step(double offset) {
    View& view = viewAs<View>();
    if (view.placer.visible()) {
        view.title.update();
        view.placer.update();
    }
    _game.battlefield().update(offset);
    _game.gameUI().update(0);
}

void GamePetPlacement::released() {
    _game.gameUI().gameExitCallback = nullptr;
}
