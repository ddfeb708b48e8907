#include "screens/account/Login.hpp"

#include "player/session/LoginInformation.hpp"
#include "screens/RunningGame.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/GameTexts.hpp"

namespace {

TEST(Login, ALockedLoginKeepsTheStoredName) {
    RunningGame game;
    LoginInformation::getInstance().setUserName("merle");
    game.open(LOGIN_STATE, LOGIN_LOCKED);
    EXPECT_FALSE(game.has("login_registration"));
    EXPECT_TRUE(game.has("usernameLocked"));
    EXPECT_NE(game.contents().findTarget("username", game.device.pointers()).obstacle, "");

    game.tap("login_login");
    game.device.keyboard().type("x");
    EXPECT_TRUE(game.says("merle", "username"));
    EXPECT_TRUE(game.says("•", "password"));
}

TEST(Login, WithoutAStoredNameALockedLoginCanStillBeUsed) {
    RunningGame game;
    game.open(LOGIN_STATE, LOGIN_LOCKED);
    game.tap("username");
    game.device.keyboard().type("merle");
    EXPECT_TRUE(game.says("merle", "username"));
}

TEST(Login, AStoredRewardEndsWithTheSessionThatEarnedIt) {
    struct Payout : AbstractGameState {
        Payout() { _stateName = REWARD_STATE; }
        XmlNode restoreXML() const override { return XmlNode("record"); }
    };
    RunningGame game;
    GameStateManager& manager = GameStateManager::getInstance();
    manager.storeState(Payout());
    game.open(LOGIN_STATE);
    game.tap("username");
    game.device.keyboard().type("merle");
    game.tap("password");
    game.device.keyboard().type("crumbs");
    ASSERT_TRUE(manager.hasRestoreForState(REWARD_STATE));
    game.tap("login_login");
    // The sample account owns worlds whose art nobody serves. That takes real time, which a busy machine needs more of.
    ASSERT_TRUE(game.runUntil([&] { return game.has("ok"); }));
    game.tap("ok");
    EXPECT_FALSE(manager.hasRestoreForState(REWARD_STATE));
}

TEST(Login, AnOldVersionGoesStraightToTheErrorScreen) {
    RunningGame game;
    ProjectSettings::getInstance().versionNumberInvalid = true;
    GameStateManager::getInstance().overlay(LOGIN_STATE);
    game.device.run(70);
    EXPECT_EQ(game.screen(), ERROR_STATE);
    game.settle();
    EXPECT_TRUE(game.says(ProjectSettings::getInstance().texts.announcementText_VersionOutOfDate(), "errorMessage"));
    EXPECT_FALSE(game.has("error_checkAgain"));
}

TEST(ErrorState, CheckAgainReopensOnlyTheOverlayThatWasNamedThisTime) {
    RunningGame game;
    ErrorTracker::getInstance().setError(4201, std::string(5000, 'W'));
    game.open(ERROR_STATE, LOGIN_STATE);
    const Rect message = game.contents().named("errorMessage").at(0).box;
    EXPECT_LT(message.bottom(), game.contents().named("error_menu").at(0).box.y);
    game.tap("error_checkAgain");
    EXPECT_EQ(game.screen(), LOGIN_STATE);

    game.tap("close");
    game.open(ERROR_STATE);
    game.tap("error_checkAgain");
    EXPECT_EQ(game.screen(), TITLE_STATE);
}

} // namespace
