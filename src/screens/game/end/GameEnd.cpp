#include "screens/game/end/GameEnd.hpp"

#include "battlefield/Battlefield.hpp"
#include "framework/sound/SoundManager.hpp"
#include "hud/GameUI.hpp"
#include "player/maps/MapProgress.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/scores/ScoreManager.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/game/Game.hpp"
#include "screens/game/end/MapResult.hpp"
#include "screens/game/end/ScoreSheet.hpp"
#include "screens/game/end/UnlockScroll.hpp"
#include "service/ServiceCall.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"
#include "widgets/panels/LoadingDisplay.hpp"
#include "world/MapLibrary.hpp"

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace {

constexpr Rect REPLAY_BUTTON {10, 443, 91, 32};
constexpr Rect NEXT_BUTTON {539, 443, 91, 32};
/// A higher margin would cover the link in the promotion.
constexpr Point BUTTON_MARGIN {30, 16};
/// The middle of the room under the scroll with the unlocked maps.
constexpr double LOADING_UNDER_SCROLL = 418;

ScoreSheet::Promotion promotionFor(const MapResult& result) {
    const bool isInvited = !result.isWon && !LoginInformation::getInstance().loggedIn();
    return isInvited ? ScoreSheet::Promotion::Yes : ScoreSheet::Promotion::No;
}

/// Sets the medal level, the outcome and where the map selection opens.
void noteResult(const MapResult& result, const Map& map) {
    ProjectSettings::getInstance().scoreMedalLevel = result.medalLevel;
    MapLibrary::getInstance().lastPlayedMapComplete = result.isWon;
    if (!result.unlockedMaps.empty()) {
        MapProgress::setNewSelectedMap(result.unlockedMaps.front());
    } else if (result.isWon) {
        MapProgress::selectNextMap(map.debugName());
    }
}

/// A game for prizes has no reward while prizes are switched off.
bool isRewarded() {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    return !settings.sessionPrizesOnly || settings.prizeRedemptionAvailable;
}

} // namespace

struct GameEnd::View : ScreenView {
    enum class Mode { Score, Unlocks, Loading, FadingOut };

    explicit View(const Battle& battle)
        : earlierBest(MapScoreInformation::getInstance().getMapScore(battle.map().debugName())),
          result(MapResult::of(
              battle.map(), battle.score(), earlierBest, LoginInformation::getInstance().mapsCompleted())) {}

    /// The best score before this game. A replay goes back to it.
    const int earlierBest;
    const MapResult result;
    Veil& dimmer = add<Veil>();
    ScoreSheet& sheet = add<ScoreSheet>(*this, result, promotionFor(result));
    /// It is null until Next opens it.
    UnlockScroll* scroll = nullptr;
    /// It is null until the last Next.
    LoadingDisplay* loading = nullptr;
    IButton* next = nullptr;

    Mode mode = Mode::Score;
    /// The failure to show after the fade. It is recorded only then, because a replay may still cut the fade short.
    std::optional<ServiceError> error;
    /// The win was not known before this game. A replay takes it back.
    bool isNewWin = false;
    /// The service has been told of the win, so a replay no longer takes it back.
    bool isReported = false;
    ServiceCall saveCall;
};

GameEnd::GameEnd(Game& game) : GamePhase(game, GAME_STATE_GAME_END) {}

void GameEnd::build(std::string_view) {
    View& view = makeView<View>(_game.battle());
    addButtons(view);
    noteResult(view.result, _game.map());
    // The player is told of the win now, so it must be kept even when the game is closed before the last Next.
    storeWin();

    _game.setPanControlsActive(false);
    GameUI& ui = _game.gameUI();
    ui.deactivateHelperText();
    ui.setVisible(false);
    ui.replayMapCallback = [this] { leaveFor(GAME_STATE_RESTART); };

    SoundManager& sounds = SoundManager::getInstance();
    sounds.stopAllSounds();
    sounds.setBackgroundMusic(sounds.getSoundIDByName(view.result.isWon ? "level_complete" : "game_over"), false);
}

void GameEnd::addButtons(View& view) {
    const auto addButton = [&](std::string_view id, const Rect& area, ButtonGroup::Action action) -> IButton& {
        IButton& button = view.buttons.add(view, id, area, std::move(action));
        button.expandHitArea(BUTTON_MARGIN.x, BUTTON_MARGIN.y);
        return button;
    };
    addButton("gameEnd_replay", REPLAY_BUTTON, [this] { _game.gameUI().addReplayMapDialog(); });
    view.next = &addButton("gameEnd_next", NEXT_BUTTON, [this] { moveNext(); });
}

void GameEnd::step(double offset) {
    if (isLeaving()) return;
    View& view = viewAs<View>();
    _game.battlefield().updateEnded();
    _game.gameUI().updateDialogPopup();
    if (view.mode == View::Mode::Score) view.sheet.update(offset);
    if (view.mode == View::Mode::Unlocks) view.scroll->update(offset);
    if (view.loading) view.loading->update();
    if (view.mode == View::Mode::FadingOut && _game.fadeDown(offset)) leaveAfterFade();
}

void GameEnd::moveNext() {
    View& view = viewAs<View>();
    if (!view.scroll && !view.result.unlockedMaps.empty()) {
        view.mode = View::Mode::Unlocks;
        view.sheet.setVisible(false);
        view.scroll = &view.add<UnlockScroll>(view.result.unlockedMaps, view.sheet.framesWaited());
    } else if (view.scroll && !view.scroll->isAllRevealed()) {
        view.scroll->revealAll();
    } else {
        reportUsedItems();
    }
}

void GameEnd::showLoading(std::string_view caption) {
    View& view = viewAs<View>();
    view.mode = View::Mode::Loading;
    view.sheet.setVisible(false);
    view.next->setVisible(false);
    if (!view.loading) view.loading = &view.add<LoadingDisplay>();
    view.loading->setTextColor(0xFFFFFF);
    view.loading->setText(caption);
    center(*view.loading);
    if (view.scroll && view.scroll->visible()) centerY(*view.loading, LOADING_UNDER_SCROLL);
}

void GameEnd::reportUsedItems() {
    showLoading("Communicating with server...");
    // A report that fails is made again later. It does not cost the player the reward.
    const auto reported = [this](bool, int, const std::string&) {
        const bool hasProgress = LoginInformation::getInstance().loggedIn() && viewAs<View>().result.isHighScore;
        if (hasProgress && !isRewarded()) {
            saveProgress();
        } else {
            fadeOutWell();
        }
    };
    LoginInformation::getInstance().processConsumedItemList(viewAs().whileActive(reported));
}

void GameEnd::saveProgress() {
    View& view = viewAs<View>();
    if (view.scroll) view.scroll->setVisible(false);
    showLoading("Saving your high scores and progress...");
    noteGameToReport();
    view.isReported = true;

    const auto receiver = view.saveCall.receiver<PetTrainingRewardsReceiver>({
        .complete = [this] { fadeOutWell(); },
        .refused = [this] { fadeOutWell(); },
        .failed = [this](const ServiceError& error) { fadeOutWithError(error.code, error.message); },
    });
    BrackleRequester::makePetTrainingRewardsCall(
        view.result.isWon, ProjectSettings::getInstance().wavesRemaining, view.result.medalLevel, receiver);
}

void GameEnd::storeWin() {
    View& view = viewAs<View>();
    const MapResult& result = view.result;
    const std::string& mapId = _game.map().debugName();
    if (result.isWon) view.isNewWin = LoginInformation::getInstance().addMapCompleted(mapId);
    if (result.beatsBest)
        MapScoreInformation::getInstance().setMapScore(
            mapId, result.score.total() / ProjectSettings::scoreMultiplier());
}

void GameEnd::takeBackWin() {
    const View& view = viewAs<View>();
    const std::string& mapId = _game.map().debugName();
    if (view.isNewWin) LoginInformation::getInstance().takeBackMapCompleted(mapId);
    // The map that was selected next is locked again.
    if (view.result.isFirstCompletion) MapProgress::setNewSelectedMap(_game.map().mapName());
    if (view.result.beatsBest) MapScoreInformation::getInstance().setMapScore(mapId, view.earlierBest);
}

void GameEnd::noteGameToReport() {
    // The keeper may still hold the score of a game whose reward was never paid.
    ScoreManager::getInstance().reset();
    ScoreManager::getInstance().add(viewAs<View>().result.score.total());
    MapLibrary::getInstance().lastPlayedMap = _game.map().debugName();
}

void GameEnd::fadeOutWell() {
    viewAs<View>().mode = View::Mode::FadingOut;
}

void GameEnd::fadeOutWithError(int code, std::string_view message) {
    View& view = viewAs<View>();
    view.error = ServiceError {code, std::string(message)};
    view.mode = View::Mode::FadingOut;
}

void GameEnd::leaveAfterFade() {
    if (const std::optional<ServiceError>& error = viewAs<View>().error) {
        Game::recordFatalError(error->code, error->message);
        leaveForErrorScreen();
    } else {
        leaveFor(isRewarded() ? REWARD_STATE : TITLE_STATE);
    }
}

void GameEnd::leaving() {
    viewAs<View>().saveCall.forget();
}

void GameEnd::released() {
    viewAs<View>().saveCall.forget();
    if (nextState() != GAME_STATE_RESTART) {
        noteGameToReport();
    } else if (!viewAs<View>().isReported) {
        takeBackWin();
    }
    SoundManager::getInstance().stopBackgroundMusic();
    _game.gameUI().replayMapCallback = nullptr;
}
