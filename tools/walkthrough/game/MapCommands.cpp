#include "walkthrough/game/MapCommands.hpp"

#include "framework/GameStateManager.hpp"
#include "hud/GameUI.hpp"
#include "player/pets/DefaultPet.hpp"
#include "player/session/LoginInformation.hpp"
#include "replay/PlanPlayer.hpp"
#include "screens/game/Game.hpp"
#include "settings/ScreenNames.hpp"
#include "walkthrough/Player.hpp"
#include "walkthrough/game/TileCommands.hpp"
#include "world/MapLibrary.hpp"

#include <algorithm>
#include <filesystem>
#include <initializer_list>
#include <iostream>
#include <stdexcept>

namespace {

constexpr double LONGEST_MAP_SECONDS = 1800;
constexpr double WORLD_SLIDE_SECONDS = 1.5;
/// The plans are short, so a few of them lose one game in twenty.
constexpr int MAX_TRIES = 3;

std::string phaseScreen(std::string_view phase) {
    return std::string(GAME_STATE) + "/" + std::string(phase);
}

bool isInPhase(WalkthroughPlayer& player, std::string_view phase) {
    return player.screen() == phaseScreen(phase);
}

void waitForPhase(WalkthroughPlayer& player, std::initializer_list<std::string_view> phases) {
    player.waitUntil(WalkthroughPlayer::TAP_WAIT_SECONDS, [&]() -> std::string {
        const bool isThere = std::ranges::any_of(phases, [&](auto phase) { return isInPhase(player, phase); });
        return isThere ? "" : "the screen is " + player.screen() + ", not " + phaseScreen(*phases.begin());
    });
}

void tapTile(WalkthroughPlayer& player, const AbstractMapTile& tile) {
    ::tapTile(player, tile.column(), tile.row());
}

const Game& currentGame() {
    const auto* game = dynamic_cast<const Game*>(GameStateManager::getInstance().currentState());
    if (!game) throw std::runtime_error("the game screen has been left or covered");
    return *game;
}

/// Plays by taps what a plan says is due. The battle goes on between the taps, as it does for a person.
class TappingPlayer {
public:
    TappingPlayer(WalkthroughPlayer& player, const Plan& plan) : _player(player), _plan(plan), _steps(plan) {}

    /// A player who has a pet keeps it, whatever school the plan names.
    void placePet() {
        if (!_plan.pet) throw std::runtime_error("the plan places no pet");
        if (isInPhase(_player, GAME_STATE_CHOOSE_PET))
            _player.tapNamed(std::string(DefaultPet::ofSchool(schoolName(_plan.pet->school)).artName));
        waitForPhase(_player, {GAME_STATE_PET_PLACEMENT});
        tapTile(_player, *_plan.pet->tile);
        tapTile(_player, *_plan.pet->tile);
        waitForPhase(_player, {GAME_STATE_PLANNING});
    }

    void takeDueSteps() {
        while (const Plan::Step* step = isOver() ? nullptr : _steps.dueStep(battle())) {
            const bool isBuild = step->kind == Plan::Step::Kind::Build;
            tapTile(_player, *step->tile);
            confirmEntry(isBuild ? "buy_" + std::string(schoolName(step->school)) : "upgradeMenu/upgrade");
            _steps.stepTaken();
        }
    }

    void playWaves() {
        _player.waitUntil(LONGEST_MAP_SECONDS, [this]() -> std::string {
            takeDueSteps();
            const bool isPrompted = !isOver() && battle().superAttack().isCharged() && battle().map().hasTutorial()
                && !currentGame().tutorialSkipped();
            if (!isOver() && (isPrompted || _steps.isSuperAttackDue(battle()))) tapAtOnce("gauge");
            return isOver() ? "" : "the map has not ended";
        });
    }

private:
    static const Battle& battle() { return currentGame().battle(); }
    static bool isOver() { return currentGame().subStateName() == GAME_STATE_GAME_END; }

    /// An entry is tapped until its menu closes: taps count only once it has popped in, and then it takes two.
    void confirmEntry(const std::string& name) {
        _player.waitUntil(WalkthroughPlayer::TAP_WAIT_SECONDS, [&]() -> std::string {
            if (!currentGame().gameUI().menuOpen()) return "";
            const auto entries = _player.look().named(name);
            const bool hasPoppedIn = !entries.empty() && entries.front().object->parent()->scaleX() == 1;
            if (hasPoppedIn) tapAtOnce(name);
            return name + " cannot be confirmed";
        });
    }

    /// Taps without waiting for the target to rest, which a pulsing one never does.
    void tapAtOnce(const std::string& name) {
        const auto found = _player.look().named(name);
        if (found.empty()) throw std::runtime_error("nothing named " + name + " is visible");
        const Rect box = found.front().box;
        _player.tap({box.x + box.width / 2, box.y + box.height / 2});
    }

    WalkthroughPlayer& _player;
    const Plan& _plan;
    PlanPlayer _steps;
};

bool shows(WalkthroughPlayer& player, std::string_view name) {
    return !player.look().named(name).empty();
}

void turnToWorld(WalkthroughPlayer& player, const World& world) {
    for (std::size_t turns = 0; turns < MapLibrary::getInstance().worlds().size(); ++turns) {
        player.aimAt("mapSelection_play");
        player.passSeconds(WORLD_SLIDE_SECONDS);
        if (player.look().hasText(world.worldName, "worldName")) return;
        player.tapNamed("nextWorld");
    }
    throw std::runtime_error("the map selection never shows " + world.worldName);
}

/// Plays the open map, and replays it when the luck was against the plan. Returns the number of tries.
int playUntilWon(WalkthroughPlayer& player, const std::string& mapId) {
    for (int tries = 1; tries <= MAX_TRIES; ++tries) {
        playPlanByTaps(player, mapId);
        if (shows(player, "won")) return tries;
        player.tapNamed("gameEnd_replay");
        player.tapNamed("yesReset");
    }
    throw std::runtime_error(mapId + " was lost " + std::to_string(MAX_TRIES) + " times");
}

/// The scroll with unlocked maps takes further taps on the same button.
void leaveEndPhase(WalkthroughPlayer& player) {
    player.waitUntil(WalkthroughPlayer::TAP_WAIT_SECONDS, [&]() -> std::string {
        if (!isInPhase(player, GAME_STATE_GAME_END)) return "";
        const StageContents::Target next = player.look().findTarget("gameEnd_next", player.device().pointers());
        if (next.obstacle.empty()) player.tap(next.middle);
        return "the end phase cannot be left";
    });
}

/// Begins and ends on the map selection.
void playAllMaps(WalkthroughPlayer& player, const WalkthroughStep&) {
    player.aimAt("mapSelection_play"); // The library is empty until the game has started.
    for (const World& world : MapLibrary::getInstance().worlds()) {
        for (std::size_t place = 0; place < world.maps.size(); ++place) {
            turnToWorld(player, world);
            player.tapNamed("map" + std::to_string(place + 1));
            player.tapNamed("mapSelection_play");
            const std::string mapId = world.maps[place]->debugName();
            const int tries = playUntilWon(player, mapId);
            std::clog << mapId << " won at try " << tries << ", food left: " << currentGame().battle().food() << '\n';
            leaveEndPhase(player);
            player.tapNamed("reward_playAgain");
        }
    }
}

} // namespace

std::string currentGameScreen() {
    const AbstractGameState* state = GameStateManager::getInstance().currentState();
    if (!state) return "none";
    const std::string subState = state->subStateName();
    return subState.empty() ? state->stateName() : state->stateName() + "/" + subState;
}

void openMap(WalkthroughPlayer& player, const std::string& mapId) {
    GameStateManager& manager = GameStateManager::getInstance();
    const auto title = [&] { return dynamic_cast<const FadingScreen*>(manager.currentState()); };
    player.waitUntil(WalkthroughPlayer::TAP_WAIT_SECONDS, [&]() -> std::string {
        const std::string screen = player.screen();
        const bool isReady = screen.starts_with(TITLE_STATE) && !screen.ends_with(TITLE_STATE_RESTORE_LOGIN);
        return isReady && title()->takesInput() ? "" : "the screen is " + screen + ", not the title";
    });

    MapLibrary& maps = MapLibrary::getInstance();
    if (!maps.getMap(mapId)) throw std::runtime_error("there is no map " + mapId);
    maps.currentMapSelection = maps.getMapCounterByMapDebugName(mapId);
    ProjectSettings::getInstance().sessionPrizesOnly = !LoginInformation::getInstance().loggedIn();
    const_cast<FadingScreen*>(title())->leaveNowFor(GAME_STATE);
}

void skipTutorial(WalkthroughPlayer& player) {
    waitForPhase(player, {GAME_STATE_PET_PLACEMENT, GAME_STATE_CHOOSE_PET, GAME_STATE_TUTORIAL});
    if (!isInPhase(player, GAME_STATE_TUTORIAL)) return;
    player.tapNamed("gameTutorial_skip");
    player.tapNamed("dialog_yes");
    waitForPhase(player, {GAME_STATE_PET_PLACEMENT, GAME_STATE_CHOOSE_PET});
}

void playPlanByTaps(WalkthroughPlayer& player, const std::string& planName) {
    skipTutorial(player);
    const Plan plan = Plan::read(std::filesystem::path(PLANS_FOLDER) / (planName + ".txt"));
    if (plan.map != &currentGame().map()) throw std::runtime_error("the plan is for another map");

    TappingPlayer tapping(player, plan);
    tapping.placePet();
    tapping.takeDueSteps();
    player.tapNamed("go");
    tapping.playWaves();
}

WalkthroughCommands mapCommands() {
    const auto open = [](WalkthroughPlayer& player, const WalkthroughStep& step) { openMap(player, step.words[0]); };
    const auto skip = [](WalkthroughPlayer& player, const WalkthroughStep&) { skipTutorial(player); };
    const auto play = [](WalkthroughPlayer& player, const WalkthroughStep& step) {
        playPlanByTaps(player, step.words[0]);
    };
    return {{"open map W", open}, {"skip tutorial", skip}, {"play W", play}, {"play all maps", playAllMaps}};
}
