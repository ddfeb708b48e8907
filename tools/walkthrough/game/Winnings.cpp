#include "walkthrough/game/Winnings.hpp"

#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "framework/GameStateManager.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/game/Game.hpp"
#include "settings/ScreenNames.hpp"
#include "walkthrough/Player.hpp"
#include "walkthrough/game/MapCommands.hpp"
#include "world/MapLibrary.hpp"

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

namespace {

constexpr const char* NOBODY = "";
constexpr const char* DEVICE = "the device";

/// Names whose best scores the game shows now. It is nothing while a logged-in player has borrowed a pet.
std::optional<std::string> currentScoreList() {
    const LoginInformation& login = LoginInformation::getInstance();
    if (!login.loggedIn()) return DEVICE;
    const SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    if (!pets.hasPet() || pets.usingNonPlayerPet()) return std::nullopt;
    return login.userName() + "'s pet " + pets.petId();
}

} // namespace

WalkthroughCommands Winnings::commands() {
    const auto expectAll = [this](WalkthroughPlayer& player, const WalkthroughStep&) {
        player.device(); // The game starts, if this is the first line that needs it.
        if (const std::string losses = describeLosses(); !losses.empty())
            throw std::runtime_error("the game has forgotten what it has announced:" + losses);
    };
    return {{"expect wins kept", expectAll}};
}

void Winnings::begin(const std::filesystem::path& home) {
    _file = home / "winnings";
    for (const std::string& line : split(Files::read(_file).value_or(""), "\n")) {
        const std::vector<std::string> words = split(line, "\t");
        if (words.front() == "player") _memory.player = words.at(1);
        if (words.front() == "map") _memory.maps[words.at(1)].insert(words.at(2));
        if (words.front() == "score") _memory.scores[words.at(1)][words.at(2)] = parseInt(words.at(3));
    }
}

void Winnings::store() const {
    std::string text = "player\t" + _memory.player + "\n";
    for (const auto& [player, maps] : _memory.maps)
        for (const std::string& map : maps) text.append("map\t").append(player).append("\t").append(map).append("\n");
    for (const auto& [list, scores] : _memory.scores)
        for (const auto& [map, score] : scores)
            text.append("score\t").append(list).append("\t").append(map).append("\t" + toText(score) + "\n");
    Files::write(_file, text);
}

void Winnings::watch() {
    const auto* const game = dynamic_cast<const Game*>(GameStateManager::getInstance().currentState());
    const bool isWon =
        game && game->subStateName() == GAME_STATE_GAME_END && MapLibrary::getInstance().lastPlayedMapComplete;
    watch(currentGameScreen(), isWon ? game->map().debugName() : "");
}

void Winnings::watch(const std::string& screen, const std::string& wonMap) {
    const Memory before = _memory;
    watchLogin(screen);
    watchMapEnd(screen, wonMap);
    if (_memory != before) store();
}

void Winnings::watchLogin(const std::string& screen) {
    const LoginInformation& login = LoginInformation::getInstance();
    // A stored login that fails at the start is no LOG OUT.
    const bool isRestoring = screen.ends_with(TITLE_STATE_RESTORE_LOGIN);
    const bool wasLoggedIn = std::exchange(_wasLoggedIn, login.loggedIn() && !isRestoring);
    if (login.loggedIn()) {
        _memory.player = login.userName();
        MapIds& maps = _memory.maps[_memory.player];
        if (auto withoutOwner = _memory.maps.extract(NOBODY)) maps.merge(withoutOwner.mapped());
        const bool hasClaimedReward = !wasLoggedIn && screen.starts_with(REWARD_STATE) && !_lastWin.empty();
        if (hasClaimedReward) maps.insert(_lastWin);
    } else if (wasLoggedIn && screen.ends_with(TITLE_STATE_LOGGED_OUT)) {
        // A session that ends by itself leads to the error screen first.
        _memory.player = NOBODY;
    }
}

void Winnings::watchMapEnd(const std::string& screen, const std::string& wonMap) {
    if (GameStateManager::getInstance().isOverlay(screen)) return;
    const bool isAtMapEnd = screen.ends_with(GAME_STATE_GAME_END);
    const bool wasAtMapEnd = std::exchange(_wasAtMapEnd, isAtMapEnd);
    const bool isReplayed = wasAtMapEnd && !isAtMapEnd && screen.starts_with(GAME_STATE);
    if (isReplayed) _memory = _beforeMapEnd;
    if (wasAtMapEnd || !isAtMapEnd) return;

    _beforeMapEnd = _memory;
    _lastWin = wonMap;
    if (wonMap.empty()) return;
    _memory.maps[_memory.player].insert(wonMap);
    if (const auto list = currentScoreList())
        _memory.scores[*list][wonMap] = MapScoreInformation::getInstance().getMapScore(wonMap);
}

std::string Winnings::describeLosses() const {
    std::string lines;
    const std::vector<std::string>& known = LoginInformation::getInstance().mapsCompleted();
    if (const auto won = _memory.maps.find(_memory.player); won != _memory.maps.end()) {
        for (const std::string& map : won->second)
            if (std::ranges::find(known, map) == known.end()) lines += "\n  " + map + " was won";
    }

    const auto list = currentScoreList();
    const auto best = list ? _memory.scores.find(*list) : _memory.scores.end();
    if (best == _memory.scores.end()) return lines;
    for (const auto& [map, score] : best->second) {
        const int inGame = MapScoreInformation::getInstance().getMapScore(map);
        if (inGame < score)
            lines += "\n  the best score on " + map + " was " + toText(score) + ", not " + toText(inGame);
    }
    return lines;
}
