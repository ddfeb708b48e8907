/*
 * Plays chains of deeds, such as "demo, win, log out", and checks who misses a won map that the
 * game itself has not kept. The deeds change the login and show Winnings a screen and a map;
 * describeLosses then tells what the current user misses. A win belongs to whoever is logged in,
 * or was when the session ended without a log out; otherwise it waits for the next user to log in.
 */
#include "walkthrough/game/Winnings.hpp"

#include "base/Strings.hpp"
#include "platform/device/Device.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ScreenNames.hpp"

#include <gtest/gtest.h>

#include <optional>

namespace {

/// The game of this test announces wins and keeps none of them.
class ForgetfulGame {
public:
    ForgetfulGame() {
        LoginInformation::getInstance().logOut(); // The game before may have left a login.
        restart();
    }

    void play(const std::string& deed) {
        LoginInformation& login = LoginInformation::getInstance();
        const std::string mapEnd = std::string(GAME_STATE) + "/" + std::string(GAME_STATE_GAME_END);
        if (deed == "restart") {
            restart();
        } else if (deed == "win") {
            _winnings->watch(mapEnd, "MAP-1");
        } else if (deed == "lose") {
            _winnings->watch(mapEnd, "");
        } else if (deed == "replay") {
            // Going back into the game without a map takes the win back: nothing is missed after
            // it.
            _winnings->watch(std::string(GAME_STATE), "");
        } else if (deed == "log out") {
            login.logOut();
            _winnings->watch(std::string(TITLE_STATE_LOGGED_OUT), "");
        } else if (deed == "session ends") {
            login.logOut();
            _winnings->watch(std::string(ERROR_STATE), "");
        } else if (deed == "restored login fails") {
            // Ends on the same screen as a log out. Only the screen shown before it tells the two
            // apart, and a win after it still belongs to demo.
            _winnings->watch(std::string(TITLE_STATE_RESTORE_LOGIN), "");
            login.logOut();
            _winnings->watch(std::string(TITLE_STATE_LOGGED_OUT), "");
        } else if (deed.starts_with("claim as ")) {
            logIn(deed.substr(9), REWARD_STATE);
        } else {
            logIn(deed, TITLE_STATE);
        }
    }

    std::string losses() const { return _winnings->describeLosses(); }

private:
    // Replaces Winnings as a new run of the game would. What the old one left in the device's home
    // carries over, so demo still misses the win after a restart.
    void restart() { _winnings.emplace().begin(_device.home()); }

    void logIn(const std::string& user, std::string_view screen) {
        // The login comes first, so that the screen is watched with the new user in place.
        LoginInformation::getInstance().setLogin({.sessionToken = user + "|token"});
        _winnings->watch(std::string(screen), "");
    }

    const Device _device {Device::quiet()};
    std::optional<Winnings> _winnings;
};

TEST(Winnings, KnowWhoMissesWhatTheGameHasForgotten) {
    const std::pair<const char*, bool> cases[] {
        {"demo, lose", false},
        {"demo, win", true},
        {"demo, win, replay", false},
        {"demo, win, log out, loner", false},
        {"demo, win, log out, loner, restart, log out, demo", true},
        {"demo, session ends, win, loner", false},
        {"demo, session ends, win, loner, log out, demo", true},
        {"demo, session ends, win, claim as loner", true},
        {"demo, restored login fails, win, loner", false},
        {"demo, log out, win, restart, loner", true},
        {"demo, log out, win, loner, log out, demo", false},
        {"demo, win, log out, win, demo, log out, loner", false},
        {"win, demo", true},
    };
    for (const auto& [deeds, isMissed] : cases) {
        ForgetfulGame game;
        for (const std::string& deed : split(deeds, ", ")) game.play(deed);
        EXPECT_EQ(game.losses(), isMissed ? "\n  MAP-1 was won" : "") << deeds;
    }
}

} // namespace
