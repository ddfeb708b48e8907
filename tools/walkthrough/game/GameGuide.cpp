#include "walkthrough/game/GameGuide.hpp"

#include "battle/Battle.hpp"
#include "framework/GameStateManager.hpp"
#include "platform/text/TextInput.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/game/Game.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "walkthrough/game/MapCommands.hpp"
#include "walkthrough/game/TileCommands.hpp"
#include "walkthrough/game/TitleCommands.hpp"
#include "widgets/dialog/DialogPopup.hpp"

#include <algorithm>
#include <iterator>
#include <set>

namespace {

using Names = std::vector<std::string_view>;
using Tiles = std::vector<const AbstractMapTile*>;

/// A menu takes taps once it has popped in.
constexpr double MENU_SECONDS = 0.5;
/// For each move at the end of a map.
constexpr double UNHEARD_WIN_CHANCE = 0.2;
constexpr std::string_view POWER_UPS[] {
    PURCHASED_CONTENT_INSTANT_BOMB, PURCHASED_CONTENT_GRUB_SHIELD, PURCHASED_CONTENT_INSTANT_UPGRADE};
constexpr std::string_view REPRICED = PURCHASED_CONTENT_INSTANT_BOMB;

Names operator+(Names names, const Names& more) {
    names.insert(names.end(), more.begin(), more.end());
    return names;
}

// The login.

/// Returns null when no such input is visible.
const TextInput* inputNamed(MonkeyHands& hands, std::string_view name) {
    const auto found = hands.player().look().named(name);
    return found.empty() ? nullptr : dynamic_cast<const TextInput*>(found.front().object);
}

void fillIn(MonkeyHands& hands, std::string_view name, const std::string& text) {
    if (!hands.tapAny(name)) return;
    const TextInput* input = inputNamed(hands, name);
    if (!input || input->text() == text) return;
    const std::size_t length = input->text().size();
    hands.play("key end");
    for (std::size_t i = 0; i < length; ++i) hands.play("key backspace");
    hands.play("type " + text);
}

void logIn(MonkeyHands& hands) {
    fillIn(hands, "username", hands.pick({"demo", "demo", "demo", "loner", "loner", "visitor"}));
    fillIn(hands, "password", "biscuits");
    hands.play("key enter");
    hands.wait(hands.between(0, 2));
}

// A map.

bool isBesideRoad(const Map& map, const AbstractMapTile& tile) {
    const auto isRoad = [&](int right, int down) {
        const AbstractMapTile* other = map.getGridSpot(tile.column() + right, tile.row() + down);
        return other && other->isPath();
    };
    return isRoad(-1, 0) || isRoad(1, 0) || isRoad(0, -1) || isRoad(0, 1);
}

template <class Condition> Tiles tilesWhere(const Map& map, Condition holds) {
    Tiles tiles;
    for (int row = 0; row < ProjectSettings::rows(); ++row)
        for (int column = 0; column < ProjectSettings::columns(); ++column)
            if (const AbstractMapTile* tile = map.getGridSpot(column, row); holds(*tile)) tiles.push_back(tile);
    return tiles;
}

/// Taps where the tile is, whatever covers it.
void tapOneOf(MonkeyHands& hands, const Tiles& tiles, int times) {
    const auto maps = hands.player().look().named("map");
    if (tiles.empty() || maps.empty()) return;
    const AbstractMapTile& tile = *hands.pick(tiles);
    const Point stagePoint = maps.front().object->toStage(middleOfTile(tile.column(), tile.row()));
    const MonkeyHands::Target target {"a tile", hands.player().toLayout(stagePoint)};
    for (int i = 0; i < times; ++i) hands.tap(target);
}

void placePet(MonkeyHands& hands, const Battle& battle) {
    const auto isGood = [&](const auto& tile) {
        return battle.hasRoomForPet(tile) && isBesideRoad(battle.map(), tile);
    };
    tapOneOf(hands, tilesWhere(battle.map(), isGood), 2);
}

void buildOrUpgrade(MonkeyHands& hands, const Battle& battle) {
    const bool upgrades = hands.chance(0.5);
    const auto isGood = [&](const AbstractMapTile& tile) {
        return upgrades ? battle.towerAt(tile) != nullptr
                        : battle.isAvailable(tile) && isBesideRoad(battle.map(), tile);
    };
    tapOneOf(hands, tilesWhere(battle.map(), isGood), 1);
    hands.wait(MENU_SECONDS);

    std::vector<MonkeyHands::Target> entries = hands.targets();
    std::erase_if(
        entries, [](const auto& entry) { return !entry.name.starts_with("buy_") && entry.name != "upgrade"; });
    if (entries.empty()) return;
    const MonkeyHands::Target entry = hands.pick(entries);
    hands.tap(entry);
    hands.tap(entry);
}

void defend(MonkeyHands& hands, const Battle& battle) {
    const bool isPaused = !hands.player().look().named("exit").empty();
    if (isPaused && hands.tapAny("pause")) return;
    if (battle.superAttack().isCharged() && hands.chance(0.3) && hands.tapAny("gauge")) return;
    if (hands.chance(0.5)) {
        buildOrUpgrade(hands, battle);
    } else {
        hands.wait(hands.between(0, 3));
    }
}

bool playMap(MonkeyHands& hands) {
    const auto* game = dynamic_cast<const Game*>(GameStateManager::getInstance().currentState());
    if (!game || DialogPopup::getInstance().open()) return false;

    const std::string phase = game->subStateName();
    const bool isLesson = phase == GAME_STATE_TUTORIAL && hands.chance(0.3);
    if (phase == GAME_STATE_PLAY) {
        defend(hands, game->battle());
    } else if (phase == GAME_STATE_PLANNING || (isLesson && game->battle().petTower())) {
        buildOrUpgrade(hands, game->battle());
    } else if (phase == GAME_STATE_PET_PLACEMENT || isLesson) {
        placePet(hands, game->battle());
    } else {
        return false;
    }
    return true;
}

// Trouble.

constexpr std::string_view CALLS_THAT_CHANGE_THE_ACCOUNT[] {
    "startMinigame", "getPetTrainingRewards", "processHighScoreAndReward",
    "usePetSnack",   "buyCrownShopItem",      "buyEnergyElixir",
};
/// The last one also asks for the snacks, by a purchase of nothing.
constexpr std::string_view CALLS_THAT_RENEW_THE_COPY[] {"updateCharacterData", "getPetList", "buyPetSnackPack"};

/// After the next change the game does not know what has become of the account. Its screens ask under a cover, and wait
/// long for nothing.
void loseTouchWithAccount(MonkeyHands& hands) {
    for (const std::string_view call : CALLS_THAT_CHANGE_THE_ACCOUNT)
        hands.play("service " + std::string(call) + " half once");
    for (const std::string_view call : CALLS_THAT_RENEW_THE_COPY)
        hands.play("service " + std::string(call) + " late 12");
}

std::string pickFault(MonkeyHands& hands) {
    if (hands.chance(0.3))
        return "code "
            + hands.pick(
                {"1001", "1002", "1003", "2000", "2004", "3000", "4201", "4202", "4203", "6201", "6202", "6206", "6207",
                 "6208", "7100", "7202"});
    return hands.pick(
        {"empty", "broken", "half", "foreign-csid", "no-csid", "late 1", "late 3", "late 9", "late 12", "http 404",
         "http 503", "http 500 with-body", "fail", "silent"});
}

std::string pickAccountChange(MonkeyHands& hands) {
    const std::string powerUp(hands.pick(POWER_UPS));
    const std::string changes[] {
        "energy " + hands.pick({"0", "0", "3", "45"}),
        "crowns " + hands.pick({"0", "260", "9000", "1000000"}),
        "item " + powerUp + " " + hands.pick({"0", "1", "10"}),
    };
    return hands.pick(changes);
}

std::string pickShopChange(MonkeyHands& hands) {
    const std::string changes[] {
        "price " + std::string(REPRICED) + " " + hands.pick({"1", "80"}),
        "feature " + hands.pick({"prizes", "game-server", "training", "crown-shop", "purchasing"}) + " off",
    };
    return hands.pick(changes);
}

// The title.

void checkPlayer(MonkeyHands& hands) {
    if (LoginInformation::getInstance().loggedIn()) {
        if (AccountSync::getInstance().isOutdated(AccountPart::ITEMS | AccountPart::PETS)) {
            // The service has failed to say. A minute later, the title asks again when it comes back to the front.
            hands.play("wait 60");
            hands.play("tap titleScreen_help");
            hands.play("return to title");
        }
        hands.play("wait for account up to date");
    }
    hands.play("expect wins kept");
}

} // namespace

WalkthroughCommands GameGuide::commands() {
    WalkthroughCommands all = _service.commands();
    std::ranges::copy(titleCommands(), std::back_inserter(all));
    std::ranges::copy(_winnings.commands(), std::back_inserter(all));
    return all;
}

std::vector<MonkeyErrand> GameGuide::errands() const {
    const Names loggingIn {"titleScreen_login", "titleScreen_check", "titleScreen_select",
                           "selectPlayer_",     "selectPet_select",  "error_"};
    const Names playing {"titleScreen_play", "mapSelection_play", "buyEnergy", "gameTutorial_skip", "dialog_yes", "go",
                         "gameEnd_next"};
    const Names feeding {"reward_feedPet", "reward_buySnacks", "chooseSnack_", "card",
                         "snackPack",      "megaSnackPack",    "reveal",       "yes"};
    const Names givingUp {"titleScreen_logout", "mainMenu",       "shop",        "exit",        "replay",
                          "tutorial_back",      "gameEnd_replay", "reward_menu", "optionPrizes"};
    const Names lessons {"titleScreen_play", "mapSelection_play", "tutorial_", "go", "gameEnd_next"};
    const Names shopping {"titleScreen_shop", "shop", "store_", "buy", "yes"};
    const Names profiles {"titleScreen_log", "titleScreen_change", "next", "previous"};
    return {
        {.seconds = 120, .skill = 0.2},
        {.seconds = 480, .wanted = loggingIn + playing + feeding, .shunned = givingUp, .skill = 0.8},
        {.seconds = 360, .wanted = loggingIn + playing + feeding, .shunned = givingUp, .skill = 0.5},
        {.seconds = 240, .wanted = lessons, .shunned = givingUp + Names {"gameTutorial_skip"}, .skill = 0.7},
        {.seconds = 120, .wanted = loggingIn + shopping, .shunned = {"titleScreen_logout", "close"}, .skill = 0.5},
        {.seconds = 60, .wanted = loggingIn + profiles, .shunned = {"titleScreen_play"}, .skill = 0.5},
    };
}

std::vector<std::string> GameGuide::silentTargets() const {
    return {"gauge", "instantBomb", "grubShield", "instantUpgrade"};
}

std::string_view GameGuide::homeScreen() const {
    return TITLE_STATE;
}

MonkeyErrand GameGuide::wayHome() const {
    return {
        .seconds = 300,
        .wanted = {
            "close", "registration_close", "ok", "dialog_ok", "yes", "dialog_yes", "error_menu", "mainMenu",
            "reward_menu", "reveal", "gameEnd_next", "pause", "exit", "gameTutorial_skip", "tutorial_back"}};
}

bool GameGuide::actWithSkill(MonkeyHands& hands) {
    if (inputNamed(hands, "password")) {
        logIn(hands);
        return true;
    }
    const bool isAtMapEnd = currentGameScreen().ends_with(GAME_STATE_GAME_END);
    if (isAtMapEnd && _service.usesStandIn() && hands.chance(UNHEARD_WIN_CHANCE)) {
        // The win must wait on the device, whoever logs in next.
        hands.play("service getPetTrainingRewards http 503");
        hands.play("service processHighScoreAndReward http 503");
        return true;
    }
    return playMap(hands);
}

void GameGuide::makeTrouble(MonkeyHands& hands) {
    if (!_service.usesStandIn()) return;
    if (hands.chance(0.2)) {
        loseTouchWithAccount(hands);
        return;
    }
    if (hands.chance(0.3)) {
        // The game hears of a change to the account at the next login, but not at one that is under way.
        const bool isLoggedOut =
            GameStateManager::getInstance().currentState()->subStateName() == TITLE_STATE_LOGGED_OUT;
        const std::string change = isLoggedOut ? pickAccountChange(hands) : pickShopChange(hands);
        hands.play("service " + change);
        // Once the order is lifted, the game may still quote the changed price.
        if (change.starts_with("price")) hands.play("allow refusal price is not that of " + std::string(REPRICED));
        return;
    }
    const std::string victim = pickVictim(hands);
    const std::string fault = pickFault(hands);
    // The game has to believe the CSID of a login. The stand-in would then blame it for sending a wrong one.
    if (fault.ends_with("csid") && (victim == "calls" || victim == "loginMinigame")) return;
    hands.play("service " + victim + " " + fault + (hands.chance(0.7) ? " once" : ""));
}

void GameGuide::endTrouble(MonkeyHands& hands) {
    if (_service.usesStandIn()) hands.play("service ok");
}

void GameGuide::interrupt(MonkeyHands& hands) {
    if (LoginInformation::getInstance().loggedIn()) hands.play("end session");
}

void GameGuide::keepWaiting(MonkeyHands& hands) {
    if (_service.usesStandIn()) hands.play("service calls late 4");
}

void GameGuide::checkAtHome(MonkeyHands& hands) {
    if (!_service.usesStandIn()) return;
    hands.play("return to title");
    checkPlayer(hands);
    // A game that is too old lets nobody log in until it starts again.
    if (ProjectSettings::getInstance().versionNumberInvalid || !hands.chance(0.5)) return;
    // The players of a shared device take turns.
    hands.play("return to title as " + hands.pick({"demo", "loner"}));
    checkPlayer(hands);
}

std::string GameGuide::pickVictim(MonkeyHands& hands) {
    if (hands.chance(0.5)) return "calls";
    std::set<std::string> names {"files"};
    for (const standin::LoggedCall& call : _service.standIn(hands.player().options()).calls())
        if (!call.form.empty()) names.insert(call.name);
    return hands.chance(0.15) ? "files" : hands.pick(names);
}
