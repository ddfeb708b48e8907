/*
 * Hosts a battle on the current map. build() makes the view with the battle, camera, battlefield
 * and controls, registers the phases as sub-screens and activates the first; the phases reach the
 * shared objects through the accessors here. When a phase leaves, subScreenLeft() picks the next
 * phase, the error overlay or giving up the map. Giving up makes two service calls in turn before
 * the screen leaves, and the way out then waits for the art of the selected pet.
 */
#include "screens/game/Game.hpp"

#include "battle/Battle.hpp"
#include "battlefield/Battlefield.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "framework/GameStateManager.hpp"
#include "framework/SharedObjectManager.hpp"
#include "hud/GameUI.hpp"
#include "platform/device/Device.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/game/GameChoosePet.hpp"
#include "screens/game/GameInit.hpp"
#include "screens/game/GamePetPlacement.hpp"
#include "screens/game/GamePlanning.hpp"
#include "screens/game/GamePlay.hpp"
#include "screens/game/GameRestart.hpp"
#include "screens/game/MapCamera.hpp"
#include "screens/game/Shake.hpp"
#include "screens/game/end/GameEnd.hpp"
#include "screens/tutorial/GameTutorial.hpp"
#include "service/ServiceCall.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/GameTexts.hpp"
#include "settings/RecordNames.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/panels/LoadingPanel.hpp"
#include "world/MapLibrary.hpp"

#include <memory>
#include <stdexcept>

namespace {

std::shared_ptr<Battle> makeBattle() {
    const Map* map = MapLibrary::getInstance().currentMap();
    if (!map) throw std::logic_error("the game screen was opened without a map");
    return std::make_shared<Battle>(*map, Device::current().random());
}

// Does nothing while the selected pet is the player's own, so both leaving() and released() may
// call it.
void dropSubstitutePet() {
    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    if (pets.usingNonPlayerPet()) pets.clearSelectedPet(SelectedPetInformation::ClearArt::Yes);
}

} // namespace

struct Game::View : ScreenView {
    void showExitPanel() {
        exitPanel = &add<LoadingPanel>();
        exitPanel->setName("exitPanel");
        exitPanel->setText(ProjectSettings::getInstance().texts.exitingMapText);
    }

    // The battle and the camera must stay declared above the members that are built from them. The
    // order also sets the layers: the controls come after the camera, and the cover after both.
    const std::shared_ptr<Battle> battle = makeBattle();
    MapCamera& camera = add<MapCamera>();
    Battlefield& battlefield = camera.add<Battlefield>(battle);
    GameUI& ui = add<GameUI>(battle, camera);
    Veil& cover = add<Veil>(1);
    /// It is null until the player gives the map up.
    LoadingPanel* exitPanel = nullptr;

    Shake shake;
    ServiceCall quitCall;
    /// It lives until the callback of the pet's art has been called. That also happens when a new list of pets arrives.
    std::weak_ptr<bool> petArtRequest;
};

Game::Game() : HostScreen(GAME_STATE, {.in = Fade::None, .out = Fade::None}) {}

void Game::build(std::string_view) {
    View& view = makeView<View>();
    view.cover.setVisible(false);
    view.listenings.on(view.battlefield, ShakeEvent::SHAKE, [this](const ShakeEvent& event) { shake(event.strength); });
    if (ProjectSettings::getInstance().isTouchScreen) {
        // A finger movement that was a gesture makes the controls skip the click that follows it;
        // one that was not clears the flag again.
        view.camera.followFingers(
            Device::current().stage(), [&ui = view.ui](bool isGesture) { ui.skipNextClick = isGesture; });
    }

    // The phases are children of the camera, so they move and zoom with the map. They are made
    // anew for each showing, because HostScreen::clear() drops them.
    addSubScreen<GameInit>(view.camera, *this);
    addSubScreen<GameTutorial>(view.camera, *this);
    addSubScreen<GameChoosePet>(view.camera, *this);
    addSubScreen<GamePetPlacement>(view.camera, *this);
    addSubScreen<GamePlanning>(view.camera, *this);
    addSubScreen<GamePlay>(view.camera, *this);
    addSubScreen<GameEnd>(view.camera, *this);
    addSubScreen<GameRestart>(view.camera, *this);
    activate(GAME_STATE_INIT);
}

void Game::step(double offset) {
    View& view = this->view();
    // The phase goes first, so a shake or camera movement that it starts already shows in this
    // frame.
    HostScreen::step(offset);
    if (view.exitPanel) view.exitPanel->update();
    view.camera.update();
    const Point shift = view.shake.step();
    // The shift replaces the view's position instead of adding to it, so shakes cannot pile up. It
    // moves the controls along with the map.
    view.setPosition(shift.x, shift.y);
}

void Game::resumed(std::string_view) {
    // The overlay may have sold power-ups. When the answer to a purchase was lost, the fight goes on while the service
    // is asked.
    const auto showStock = [this] { gameUI().updatePowerUpQuantities(); };
    // The stock known so far is shown at once, and again when the service has answered.
    showStock();
    AccountSync::getInstance().refresh(AccountPart::ITEMS, AccountUse::Show, view().whileActive(showStock));
}

// What the phases use.

Game::View& Game::view() const {
    return viewAs<View>();
}

Battle& Game::battle() const {
    return *view().battle;
}

Battlefield& Game::battlefield() const {
    return view().battlefield;
}

GameUI& Game::gameUI() const {
    return view().ui;
}

Container& Game::zoomLayer() const {
    return view().camera;
}

Container& Game::tapSurface() const {
    return view();
}

const Map& Game::map() const {
    return battle().map();
}

void Game::setPanControlsActive(bool active) {
    view().camera.setControlsActive(active);
}

void Game::zoomOut() {
    view().camera.zoomOut();
}

void Game::setPowerUpTutorialCompleted(bool completed) {
    ProjectSettings::getInstance().powerUpTutorialCompleted = completed;
    // The setting above serves the current run, while the stored field keeps the choice for later
    // ones.
    storeField(SHARED_OBJECT_SYSTEM_INFO, StoredField::POWER_UP_TUTORIAL_COMPLETED, {completed});
}

// Lifts the cover from the map. The call in which the fader reaches its end still returns false,
// and only the next one returns true, so a caller repeats it once a frame until then.
bool Game::fadeUp(double offset) {
    if (_coverFader.isOut()) return true;
    view().cover.setAlpha(_coverFader.fadeOut(offset));
    if (_coverFader.isOut()) view().cover.setVisible(false);
    return false;
}

bool Game::fadeDown(double offset) {
    // This comes before the check, because fadeUp() hides the cover at its end and the cover has
    // to show even if the fader is already in.
    view().cover.setVisible(true);
    if (_coverFader.isIn()) return true;
    view().cover.setAlpha(_coverFader.fadeIn(offset));
    return false;
}

void Game::shake(double strength) {
    view().shake.start(strength);
}

// The ways out.

void Game::recordFatalError(int code, std::string_view message) {
    ErrorTracker& tracker = ErrorTracker::getInstance();
    tracker.setError(code, message);
    tracker.overrideErrorHandling = true;
    tracker.forceToTitleScreen = true;
    tracker.logUserOut = true;
}

void Game::handleGameSessionExpired(int code, const std::string& message) {
    if (!isShown()) return;
    // The error is recorded before leaving, because the error screen shows what ErrorTracker
    // holds.
    recordFatalError(code, message);
    leaveForErrorScreen();
}

void Game::subScreenLeft(const GameStateEvent& handOver) {
    gameUI().closeDialog();
    // Only a logged-in player outside a prizes-only session has to report the end of the map. For
    // others, map selection is handled like any other name.
    const bool hasSpentEnergy =
        LoginInformation::getInstance().loggedIn() && !ProjectSettings::getInstance().sessionPrizesOnly;
    if (handOver.nextState == ERROR_STATE) {
        view().cover.setVisible(false);
        // The error screen opens above the game, which keeps its view. The fade cover is hidden
        // first, since the phase may have failed while it was down.
        GameStateManager::getInstance().overlay(ERROR_STATE);
    } else if (handOver.nextState == MAP_SELECTION_STATE && hasSpentEnergy) {
        quitMap();
    } else {
        HostScreen::subScreenLeft(handOver);
    }
}

// No phase is active by now, so only the exit panel shows that something is going on. The consumed
// items are reported first, and the quit notice follows only if that succeeds; a failure ends at
// the error screen.
void Game::quitMap() {
    view().showExitPanel();
    // LoginInformation outlives the view, so the callback is wrapped to do nothing once the view
    // has stopped.
    LoginInformation::getInstance().processConsumedItemList(
        view().whileActive([this](bool success, int code, const std::string& message) {
            if (success) {
                sendQuitNotice();
            } else {
                recordFatalError(code, message);
                leaveForErrorScreen();
            }
        }));
}

void Game::sendQuitNotice() {
    // Success and failure lead to the same place, so a failed notice does not keep the player on
    // this screen.
    const auto leave = [this] { leaveFor(MAP_SELECTION_STATE); };
    BrackleRequester::makeQuitMapCall(
        ProjectSettings::getInstance().wavesRemaining, map().debugName(),
        view().quitCall.receiver<PetTrainingRewardsReceiver>({.complete = leave, .failed = leave}));
}

// The phase goes before the pet does, because it may still store a score for that pet.
void Game::leaving() {
    dismissSubScreen();
    gameUI().closeDialog();
    view().quitCall.forget();
    dropSubstitutePet();
}

// The screens that follow show the selected pet, and count on its art.
bool Game::stepWayOut(double) {
    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    // Without a selected pet there is nothing to wait for.
    const auto isArtReady = [&] { return !pets.hasPet() || pets.selectedPetGraphicLoaded(); };
    // The token tells whether a request is still open. In the first frame without art it is
    // expired, so loading starts; in later frames it is alive, so the screen just waits. If the
    // callback is let go and the art is still not there, the next frame asks again.
    if (!isArtReady() && view().petArtRequest.expired()) {
        setVisible(false);
        const auto request = std::make_shared<bool>();
        view().petArtRequest = request;
        // The callback does nothing but hold the token. Its copy is the only one left after this
        // block, so the token lives exactly as long as the callback.
        pets.loadSelectedPetGraphics([request] {});
    }
    // The art is checked again, so that a load which finishes inside the call ends the way out in
    // this same frame.
    return isArtReady();
}

void Game::released() {
    // A screen can also end without a way out, and then leaving() has not run, so the dialog and
    // the substitute pet are dealt with here as well.
    gameUI().closeDialog();
    dropSubstitutePet();
    for (const std::string_view category : {CACHE_EFFECTS, CACHE_ENEMIES, CACHE_MAPS})
        BitmapCacheManager::getInstance().clearCategory(category);
}
