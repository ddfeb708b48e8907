/*
 * Opens the login help twice and leaves it once by each of its two buttons, while a recorder
 * stands where the browser would be: both ways end on the title, and one address gets opened.
 */
#include "screens/help/HelpLogin.hpp"

#include "screens/RunningGame.hpp"

#include <string>
#include <vector>

TEST(HelpLogin, OnlySignUpOpensTheBrowser) {
    std::vector<std::string> opened;
    Device::Options options = Device::quiet();
    options.openLink = [&](const std::string& address) {
        opened.push_back(address);
        return true;
    };
    RunningGame game(options);
    for (const char* button : {"close", "helpLogin_signUp"}) {
        game.open(HELP_LOGIN_STATE);
        game.tap(button);
        EXPECT_EQ(game.screen(), TITLE_STATE) << button;
    }
    EXPECT_EQ(opened, std::vector {ProjectSettings::getInstance().registrationURL});
}
