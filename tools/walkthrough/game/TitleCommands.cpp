#include "walkthrough/game/TitleCommands.hpp"

#include "framework/GameStateManager.hpp"
#include "platform/text/TextInput.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/common/FadingScreen.hpp"
#include "settings/ScreenNames.hpp"
#include "walkthrough/MemoryNetwork.hpp"
#include "walkthrough/Player.hpp"

namespace {

struct WayOut {
    const char* name;
    /// The answer to the question that may follow, or null when none ever does.
    const char* answer = nullptr;
};

/// What leads towards the title. Of those that can be tapped, the first one is.
constexpr WayOut WAYS_OUT[] {
    {"cancel"},
    {"dialog_ok"},
    {"error_menu"},
    {"reward_menu"},
    {"revealSnackPack_continue"},
    {"closePanel"},
    {"close"},
    {"exit", "yes"},
    {"pause"},
    {"gameEnd_next"},
    {"tutorial_back", "yes"},
    {"gameTutorial_skip", "dialog_yes"},
    {"mainMenu"},
};
constexpr double RETURN_SECONDS = 120;
/// A screen reacts to a tap within this time.
constexpr double REACTION_SECONDS = 0.5;
constexpr const char* PASSWORD = "biscuits";

/// Returns false when nothing of that name can be tapped now.
bool tapIfWithinReach(WalkthroughPlayer& player, const char* name) {
    const StageContents::Target target = player.look().findTarget(name, player.device().pointers());
    if (!target.obstacle.empty()) return false;
    player.tap(target.middle);
    player.passSeconds(REACTION_SECONDS);
    return true;
}

bool takeWayOut(WalkthroughPlayer& player) {
    for (const WayOut& way : WAYS_OUT) {
        if (!tapIfWithinReach(player, way.name)) continue;
        // In a lesson, BACK leads to the page before without a question. The next call then taps it again.
        if (way.answer) tapIfWithinReach(player, way.answer);
        return true;
    }
    return false;
}

/// An answer that is still to come may log somebody in, or change what the title knows of the account.
bool awaitsAnswer(WalkthroughPlayer& player) {
    const auto* network = dynamic_cast<const MemoryNetwork*>(&player.device().network());
    return network && network->isWaiting();
}

bool isAtTitle(WalkthroughPlayer& player) {
    const std::string screen = player.screen();
    if (!screen.starts_with(TITLE_STATE) || screen.ends_with(TITLE_STATE_RESTORE_LOGIN)) return false;
    return dynamic_cast<const FadingScreen&>(*GameStateManager::getInstance().currentState()).takesInput();
}

void returnToTitle(WalkthroughPlayer& player) {
    const auto isHome = [&] { return !takeWayOut(player) && isAtTitle(player) && !awaitsAnswer(player); };
    player.waitUntil(RETURN_SECONDS, [&]() -> std::string {
        if (isHome()) {
            // An announcement may come with the title, and an earlier tap on PLAY may still lead away from it.
            player.passSeconds(REACTION_SECONDS);
            if (isHome()) return "";
        }
        return "no way was found from " + player.screen() + " to the title";
    });
}

void fillIn(WalkthroughPlayer& player, const std::string& name, const std::string& text) {
    player.tapNamed(name);
    const auto& input = dynamic_cast<const TextInput&>(*player.look().named(name).front().object);
    KeyEvent backspace(EventType::KEY_DOWN);
    backspace.code = Key::BACKSPACE;
    while (!input.text().empty()) player.device().keyboard().pressKey(backspace);
    player.device().keyboard().type(text);
}

/// Nobody can log in on the title that has found no connection.
void findConnection(WalkthroughPlayer& player) {
    const auto isOffline = [&] { return player.screen().ends_with(TITLE_STATE_NO_CONNECTION); };
    if (!isOffline()) return;
    player.tapNamed("titleScreen_checkConnection");
    player.waitUntil(RETURN_SECONDS, [&] { return isOffline() ? "there is no connection" : ""; });
    returnToTitle(player);
}

void returnToTitleAs(WalkthroughPlayer& player, const std::string& user) {
    returnToTitle(player);
    findConnection(player);
    const LoginInformation& login = LoginInformation::getInstance();
    if (login.loggedIn() && login.userName() == user) return;
    if (login.loggedIn()) player.tapNamed("titleScreen_logout");
    player.tapNamed("titleScreen_login");
    fillIn(player, "username", user);
    fillIn(player, "password", PASSWORD);
    player.tapNamed("login_login");
    player.waitUntil(RETURN_SECONDS, [&] { return login.loggedIn() ? "" : user + " cannot log in"; });
    player.passSeconds(REACTION_SECONDS);
    returnToTitle(player);
}

} // namespace

WalkthroughCommands titleCommands() {
    const auto back = [](WalkthroughPlayer& player, const WalkthroughStep&) { returnToTitle(player); };
    const auto backAs = [](WalkthroughPlayer& player, const WalkthroughStep& step) {
        returnToTitleAs(player, step.words[0]);
    };
    return {{"return to title", back}, {"return to title as W", backAs}};
}
