#include "screens/game/GamePlay.hpp"

#include "battle/Battle.hpp"
#include "battlefield/Battlefield.hpp"
#include "framework/sound/SoundManager.hpp"
#include "hud/GameUI.hpp"
#include "platform/device/Device.hpp"
#include "screens/game/Game.hpp"
#include "screens/phase/TileTaps.hpp"
#include "screens/tutorial/TutorialMegabomb.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ScreenNames.hpp"

#include <algorithm>
#include <utility>

namespace {

constexpr double DOUBLE_SPEED = 2;
constexpr double GUARDIAN_UPGRADE_SHAKE = 1;
constexpr double PET_UPGRADE_SHAKE = 1.5;

} // namespace

struct GamePlay::View : ScreenView {
    /// The instant upgrade pauses a running game, and resumes it afterwards. It leaves the player's own pause alone.
    enum class Pause { None, ByPlayer, ByInstantUpgrade };

    View(Game& game, TileTapOptions options) : taps(game, std::move(options)) {}

    TileTaps taps;
    double speed = 1;
    Pause pause = Pause::None;
    bool isUpgradeWaiting = false;
    /// While it explains the super attack, the battle stands still. It is null at all other times.
    DisplayObject* prompt = nullptr;
};

GamePlay::GamePlay(Game& game)
    : GamePhase(game, GAME_STATE_PLAY), _sessionCheck([this](const ServiceError& error) {
          Game::recordFatalError(error.code, error.message);
          leaveForErrorScreen();
      }) {}

void GamePlay::build(std::string_view) {
    View& view =
        makeView<View>(_game, TileTapOptions {.intercept = [this](Point point) { return interceptTap(point); }});
    view.listenings.on(Device::current().stage(), EventType::KEYBOARD_LOST, [this] { waitForPlayer(); });
    _game.setPanControlsActive(true);
    _game.gameUI().showCornerButtons();
    _game.gameUI().initPowerUps(true);
    setCallbacks();

    SoundManager& sounds = SoundManager::getInstance();
    sounds.setBackgroundMusic(sounds.getSoundIDByName("backgroundMusic"));
    _game.battle().addObserver(*this);
    _game.battle().start();
    _sessionCheck.start();
}

void GamePlay::setCallbacks() {
    GameUI& ui = _game.gameUI();
    ui.pauseCallback = [this] { togglePause(); };
    ui.speedUpCallback = [this](bool isOn) { viewAs<View>().speed = isOn ? DOUBLE_SPEED : 1; };
    ui.helpCallback = openHelp;
    ui.gameExitCallback = [this] { leaveFor(MAP_SELECTION_STATE); };
    ui.replayMapCallback = [this] { leaveFor(GAME_STATE_RESTART); };
    ui.megabombCallback = [this](double) { endSuperAttackPrompt(); };
    ui.foodShieldCallback = [this] { _game.battle().raiseShield(); };
    ui.instantUpgradeCallback = [this] { beginInstantUpgrade(); };
}

void GamePlay::step(double offset) {
    View& view = viewAs<View>();
    const double frames = offset * view.speed;
    _game.gameUI().update(frames);
    if (view.pause != View::Pause::None || view.prompt) {
        _game.battlefield().updatePaused(frames);
    } else {
        _game.battle().update(frames);
        _game.battlefield().update(frames);
        if (isSuperAttackPromptDue()) showSuperAttackPrompt();
    }
    view.taps.update();
    if (_game.battle().isOver()) leaveFor(GAME_STATE_GAME_END);
}

// The shop over the fight closes by itself once a purchase has gone through, perhaps while the player is away.
void GamePlay::resumed(std::string_view) {
    if (!Device::current().hasKeyboard()) waitForPlayer();
}

void GamePlay::leaving() {
    viewAs<View>().taps.stop();
}

void GamePlay::released() {
    viewAs<View>().taps.stop();
    _sessionCheck.cancel();
    _game.battle().removeObserver(*this);
    SoundManager::getInstance().stopBackgroundMusic();

    showInstantUpgrade(false);
    GameUI& ui = _game.gameUI();
    ui.clearSpeedUp();
    static_cast<HudCallbacks&>(ui) = {};
}

void GamePlay::waveLaunched(int) {
    if (!ProjectSettings::getInstance().sessionPrizesOnly) _sessionCheck.start();
}

void GamePlay::waveCompleted(int) {
    ProjectSettings::getInstance().wavesRemaining = _game.battle().wavesRemaining();
}

void GamePlay::togglePause() {
    View& view = viewAs<View>();
    const bool wasRunning = view.pause == View::Pause::None;
    view.pause = wasRunning ? View::Pause::ByPlayer : View::Pause::None;
    _game.gameUI().pause(wasRunning);
    if (!wasRunning) showInstantUpgrade(false);
}

void GamePlay::waitForPlayer() {
    const View& view = viewAs<View>();
    const bool isRunning = takesInput() && view.pause == View::Pause::None && !view.prompt;
    if (isRunning) togglePause();
}

bool GamePlay::interceptTap(Point point) {
    const View& view = viewAs<View>();
    if (!view.isUpgradeWaiting) return view.prompt != nullptr;
    applyInstantUpgrade(point);
    return true;
}

// The instant upgrade.

void GamePlay::beginInstantUpgrade() {
    View& view = viewAs<View>();
    if (view.pause == View::Pause::None && !view.prompt) {
        view.pause = View::Pause::ByInstantUpgrade;
        _game.gameUI().pause(true);
    }
    showInstantUpgrade(true);
}

void GamePlay::applyInstantUpgrade(Point point) {
    const AbstractMapTile* tile = tileAt(_game.map(), point);
    if (!tile) return;
    Battle& battle = _game.battle();
    const Battle::InstantUpgrade outcome = battle.instantUpgrade(*tile);
    if (outcome == Battle::InstantUpgrade::AtTopLevel) return;

    if (outcome == Battle::InstantUpgrade::Applied) {
        _game.shake(battle.towerAt(*tile)->isPetTower() ? PET_UPGRADE_SHAKE : GUARDIAN_UPGRADE_SHAKE);
        _game.gameUI().activatePowerUpCooldown(PURCHASED_CONTENT_INSTANT_UPGRADE);
        _game.gameUI().consumeInstantUpgrade();
    }
    showInstantUpgrade(false);
    if (viewAs<View>().pause == View::Pause::ByInstantUpgrade) togglePause();
}

void GamePlay::showInstantUpgrade(bool isWaiting) {
    View& view = viewAs<View>();
    view.isUpgradeWaiting = isWaiting;
    // Its words would lie on those of the prompt, and the player has to see the guardians.
    if (view.prompt) view.prompt->setVisible(!isWaiting);
    // The tap on a guardian spends the upgrade, so it must not be half of a double tap on a button above the map.
    _game.zoomLayer().setTakesEveryTap(!isWaiting);
    _game.gameUI().showHideInstantUpgradeHelpText(isWaiting);
    _game.gameUI().showHidePowerUpActiveGlow(PURCHASED_CONTENT_INSTANT_UPGRADE, isWaiting);
}

// The prompt that explains the super attack.

bool GamePlay::isSuperAttackPromptDue() const {
    const Battle& battle = _game.battle();
    if (!battle.map().hasTutorial() || _game.tutorialSkipped() || battle.isOver()) return false;
    // The prompt would freeze a running attack, during which the gauge cannot be used.
    const bool isReady = battle.superAttack().isCharged() && !battle.superAttack().isRunning();
    // A monster in its door is hidden by the badge.
    const auto isInSight = [](const Enemy* enemy) { return enemy->startTileClear() && !enemy->isLeaving(); };
    return isReady && std::ranges::any_of(battle.enemies(), isInSight);
}

void GamePlay::showSuperAttackPrompt() {
    // An open menu would take the tap that is meant for the gauge.
    _game.gameUI().closeOpenMenu();
    _game.gameUI().hideCursor();
    _game.gameUI().hideCornerButtons();
    _game.zoomOut();
    View& view = viewAs<View>();
    view.prompt = &view.add<TutorialMegabomb>();
}

void GamePlay::endSuperAttackPrompt() {
    DisplayObject* prompt = std::exchange(viewAs<View>().prompt, nullptr);
    if (!prompt) return;
    prompt->removeFromParent();
    // An instant bomb also answers the prompt, and shows the whole power this once.
    _game.battle().raiseAttackToFullStrength();
    _game.gameUI().showCornerButtons();
    _game.setTutorialSkipped(true);
}
