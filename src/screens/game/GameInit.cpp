/*
 * Starts a map in steps behind the loading screen. build() hides the HUD and the battlefield and,
 * where needed, asks the service for leave to play. step() waits for the cover's fade, draws the
 * art in a single update, and fades the loading screen once the permission is Given. The answer
 * may come before or after the drawing; the later of the two holds up the fade. A question to the
 * player halts step() altogether. A failed call goes through fail() to the error screen, and
 * success ends in beginMap(), which chooses the next phase.
 */
#include "screens/game/GameInit.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Memory.hpp"
#include "battlefield/Battlefield.hpp"
#include "drawing/SharedArt.hpp"
#include "framework/GameStateManager.hpp"
#include "hud/GameUI.hpp"
#include "platform/device/Device.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/common/EnergyDialog.hpp"
#include "screens/game/Game.hpp"
#include "screens/game/end/UnlockScroll.hpp"
#include "screens/phase/SelectedPet.hpp"
#include "service/ServiceCall.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/RefusalCodes.hpp"
#include "settings/ScreenNames.hpp"
#include "world/MapLibrary.hpp"

#include <algorithm>
#include <utility>
#include <vector>

namespace {

constexpr EnergyDialog::ButtonIds ENERGY_BUTTONS {
    .playForPrizes = "gameInit_playForCodes",
    .playForFun = "gameInit_playForFun",
    .buyEnergy = "gameInit_buyEnergy",
};

// In each update the loading screen keeps this share of its opacity, less the step. It is gone after twelve.
constexpr double FADE_SHARE = 0.75;
// The step makes the fade end, since a share alone would never reach zero. From 1 the opacity goes
// to 0.74, then to 0.545, and near the end 0.01 would become -0.0025.
constexpr double FADE_STEP = 0.01;

constexpr std::pair<std::string_view, School> GUARDIANS_ON_SALE[] {
    {PURCHASED_CONTENT_TOWER_MOON, School::Moon},
    {PURCHASED_CONTENT_TOWER_STAR, School::Star},
    {PURCHASED_CONTENT_TOWER_SUN, School::Sun},
    {PURCHASED_CONTENT_TOWER_DAZIDI, School::Dazidi},
};

/// The map's own schools, followed by those that the player has bought.
std::vector<School> schoolsOnOffer(const Map& map) {
    std::vector<School> schools = map.towerList();
    for (const auto& [itemCode, school] : GUARDIANS_ON_SALE) {
        const bool isListed = std::ranges::find(schools, school) != schools.end();
        // A bought school that the map already lists is not added again. If the map has Moon and
        // the player owns Moon and Star, the list holds Moon once and then Star.
        if (!isListed && LoginInformation::getInstance().hasInventoryItem(itemCode)) schools.push_back(school);
    }
    return schools;
}

} // namespace

struct GameInit::View : ScreenView {
    /// What the start of the map depends on, besides its art.
    enum class Permission { Awaited, AskingPlayer, BuyingEnergy, Given };

    DisplayObject& loadingScreen = addArt(*this, artLibrary().loadingScreen());
    ServiceCall call;
    // It goes from Awaited to Given, or to AskingPlayer. From there it becomes Given at once, or
    // goes by way of BuyingEnergy back to Awaited.
    Permission permission = Permission::Awaited;
    bool hasWaitedForCover = false;
    bool isMapDrawn = false;
};

GameInit::GameInit(Game& game) : GamePhase(game, GAME_STATE_INIT) {}

void GameInit::build(std::string_view) {
    makeView<View>().loadingScreen.setName("loadingScreen");
    _game.setPanControlsActive(false);
    _game.gameUI().setVisible(false);
    _game.battlefield().setVisible(false);

    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.wavesRemaining = _game.map().waveCount();
    if (settings.sessionPrizesOnly) {
        callForPrizes();
    } else {
        callForTraining();
    }
}

void GameInit::step(double offset) {
    View& view = viewAs<View>();
    // After beginMap() or fail() no further step may run, or the next phase could be named twice.
    if (isLeaving() || view.permission == View::Permission::AskingPlayer) return;
    if (!view.hasWaitedForCover) {
        // The cover stays hidden. Its fade only lets the loading screen be seen before the heavy drawing.
        view.hasWaitedForCover = _game.fadeUp(offset);
    } else if (!view.isMapDrawn) {
        prepareMap();
        // To draw the pictures takes far more memory than to keep them.
        returnFreedMemory();
        view.isMapDrawn = true;
    } else if (view.permission == View::Permission::Given) {
        _game.battlefield().update(offset);
        fadeLoadingScreen();
    }
}

void GameInit::resumed(std::string_view) {
    // Only a return from the energy shop repeats the call. Whether or not the player has bought
    // any, the service decides anew, and another refusal for lack of energy asks the player again.
    if (viewAs<View>().permission == View::Permission::BuyingEnergy) callForTraining();
}

void GameInit::leaving() {
    // The receivers hold this phase and its view, so a late answer must not reach them.
    viewAs<View>().call.forget();
    // A failed call can end the phase before prepareMap() has shown the battlefield.
    _game.battlefield().setVisible(true);
}

void GameInit::callForTraining() {
    View& view = viewAs<View>();
    view.permission = View::Permission::Awaited;
    const auto refused = [this](const ServerComErrorEvent& refusal) {
        // Only a lack of energy leaves the player a choice; the other refusals end on the error
        // screen.
        if (refusal.errorCode == RefusalCodes::NOT_ENOUGH_ENERGY) {
            askAboutEnergy();
        } else {
            fail(refusal.errorToShow().code, refusal.errorToShow().message);
        }
    };
    BrackleRequester::makeStartMinigameCall(
        _game.map().debugName(),
        view.call.receiver<StartMinigameReceiver>({
            .complete = [&view] { view.permission = View::Permission::Given; },
            .refused = refused,
            .failed = [this](const ServiceError& error) { fail(error.code, error.message); },
        }));
}

void GameInit::callForPrizes() {
    View& view = viewAs<View>();
    LoginInformation& login = LoginInformation::getInstance();
    // Cleared before the login check, so that no id of an earlier game stays behind when no call
    // is made.
    login.playForCodesGameId.clear();
    if (!login.loggedIn()) {
        view.permission = View::Permission::Given;
        return;
    }
    const auto receiver = view.call.receiver<StartMinigameForCodesReceiver>({
        .complete = [&view] { view.permission = View::Permission::Given; },
        .failed = [this](const ServiceError& error) { fail(error.code, error.message); },
    });
    BrackleRequester::makePlayForCodesStartMinigameCall(_game.map().debugName(), receiver);
}

void GameInit::fail(int code, std::string_view message) {
    Game::recordFatalError(code, message);
    leaveForErrorScreen();
}

void GameInit::askAboutEnergy() {
    View& view = viewAs<View>();
    const auto playForPrizes = [&view] {
        // build() chooses its call by this flag, so while it stays set, later maps start with
        // callForPrizes(). The current map goes on without a further call.
        ProjectSettings::getInstance().sessionPrizesOnly = true;
        view.permission = View::Permission::Given;
    };
    EnergyDialog dialog(ENERGY_BUTTONS);
    dialog.play.action = playForPrizes;
    dialog.buyEnergy.action = [&view] {
        view.permission = View::Permission::BuyingEnergy;
        GameStateManager::getInstance().overlay(BUY_ENERGY_STATE);
    };
    view.permission = View::Permission::AskingPlayer;
    view.question = ask(dialog.text, {dialog.play, dialog.buyEnergy}, playForPrizes);
}

void GameInit::prepareMap() {
    Battlefield& battlefield = _game.battlefield();
    const std::vector<School> schools = schoolsOnOffer(_game.map());
    _game.gameUI().populatePurchaseMenu(schools);
    // The schools and the pet's art are handed over before drawAhead(), so that it can take them
    // into account.
    for (const School school : schools) battlefield.expectSchool(school);
    if (SelectedPetInformation::getInstance().hasPet()) battlefield.setPetArt(selectedPetArt());
    battlefield.drawAhead();
    battlefield.setVisible(true);

    const auto& completed = LoginInformation::getInstance().mapsCompleted();
    // The scrolls for the end of the map are prepared here too, as many as there are maps that
    // completing this one would unlock.
    UnlockScroll::drawAhead(MapLibrary::getInstance().findMapsUnlocked(_game.map().debugName(), completed).size());
}

void GameInit::fadeLoadingScreen() {
    DisplayObject& loadingScreen = viewAs<View>().loadingScreen;
    loadingScreen.setAlpha(loadingScreen.alpha() * FADE_SHARE - FADE_STEP);
    if (loadingScreen.alpha() <= 0) beginMap();
}

void GameInit::beginMap() {
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.startingGameTime = Device::current().clock().wallTime();
    _game.gameUI().setVisible(true);
    _game.gameUI().hideCornerButtons();

    // The map's own tutorial comes first, so on such a map the one about power-ups is not begun
    // here, even if it is still to be done.
    if (_game.map().hasTutorial()) {
        leaveFor(GAME_STATE_TUTORIAL, TUTORIAL_INTRODUCTION);
    } else if (!settings.powerUpTutorialCompleted) {
        leaveFor(GAME_STATE_TUTORIAL, TUTORIAL_POWER_UPS);
    } else {
        leaveFor(firstPetPhase());
    }
}
