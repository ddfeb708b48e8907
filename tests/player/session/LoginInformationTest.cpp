#include "player/session/LoginInformation.hpp"

#include "base/Files.hpp"
#include "player/PlayerTest.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"

#include <filesystem>

namespace {

using Texts = std::vector<std::string>;

using LoginInformationTest = PlayerTest;

TEST_F(LoginInformationTest, ASessionIsBackAfterARestartAndItsSecretsAreInNoFile) {
    inEarlierRun([&] {
        login.setLogin(loginOf("ann"));
        login.setUserName("Ann");
        login.setCrowns(55);
        login.addMapCompleted("second");
        login.consumeInventoryItem("BOMB");
    });

    EXPECT_TRUE(login.hasSessionToken());
    EXPECT_EQ(login.storedUsername(), "Ann");
    EXPECT_EQ(record(SHARED_OBJECT_SESSION_DATA)->get("time").realOr(0), clock->wallTime());
    login.restoreLoggedOutData();
    login.restoreLogin(SharedObjectReader::getLogin(*record(SHARED_OBJECT_SESSION_DATA)));
    EXPECT_EQ(login.userName(), "ann");
    EXPECT_EQ(login.sessionId(), "session-secret");
    EXPECT_TRUE(login.validateClientSessionId("client-secret"));
    EXPECT_EQ(login.crowns(), 55);
    EXPECT_EQ(login.mapsCompleted(), (Texts {"map of ann", "second"}));
    EXPECT_EQ(login.getInventoryItemCount("BOMB"), 2);

    for (const auto& entry : std::filesystem::recursive_directory_iterator(home.path())) {
        if (!entry.is_regular_file()) continue;
        EXPECT_EQ(Files::read(entry.path()).value().find("-secret"), std::string::npos) << entry.path();
    }
}

TEST_F(LoginInformationTest, ALogoutKeepsProgressItemsAndTheToken) {
    login.setLogin(loginOf("ann"));
    login.addMapCompleted("second");
    record(SHARED_OBJECT_PLAYER_INFO)->set("lastCharId", {std::string("7")});
    login.clearLogin();
    login.clearLogin();

    EXPECT_EQ(service.logouts, Texts {"client-secret"});
    EXPECT_FALSE(login.loggedIn());
    EXPECT_EQ(login.userName(), "def");
    EXPECT_EQ(login.crowns(), 0);
    EXPECT_TRUE(record(SHARED_OBJECT_PLAYER_INFO)->get("lastCharId").isAbsent());
    EXPECT_EQ(login.mapsCompleted(), (Texts {"map of ann", "second"}));
    EXPECT_EQ(login.getInventoryItemCount("BOMB"), 3);
    EXPECT_TRUE(login.hasSessionToken());
    login.clearWebSession();
    EXPECT_FALSE(login.hasSessionToken());
}

TEST_F(LoginInformationTest, WithStorageOffALogoutKeepsWhatIsInMemory) {
    ASSERT_EQ(record("../no name for a record"), nullptr);
    login.setLogin(loginOf("ann"));
    login.addMapCompleted("second");
    login.consumeInventoryItem("BOMB");
    login.clearLogin();

    EXPECT_FALSE(login.isNewMapCompletion("second"));
    EXPECT_EQ(login.getInventoryItemCount("BOMB"), 2);
    EXPECT_TRUE(login.hasConsumedInventoryItems());
}

TEST_F(LoginInformationTest, ATokenIsNeverTakenForAName) {
    for (const char* token : {"", "|secret", "secret"}) {
        login.setLogin({.sessionToken = token});
        EXPECT_EQ(login.userName(), "def") << token;
    }
}

TEST_F(LoginInformationTest, ATokenWithoutANameIsTheTypedUsersAndStaysSoAfterARestart) {
    inEarlierRun([&] {
        login.setLogin({.sessionId = "s", .clientSessionId = "c", .sessionToken = "plain", .userName = "ann"});
        login.addMapCompleted("won by ann");
    });
    login.restoreLoggedOutData();
    login.restoreLogin(SharedObjectReader::getLogin(*record(SHARED_OBJECT_SESSION_DATA)));
    EXPECT_EQ(login.userName(), "ann");
    EXPECT_EQ(login.loggedOutMapsCompleted(), (Texts {"won by ann"}));

    login.setLogin({.sessionToken = "other", .userName = "bob"});
    EXPECT_EQ(login.loggedOutMapsCompleted(), (Texts {}));
}

TEST_F(LoginInformationTest, TheNextFormOffersWhatWasTypedButSpelledAsTheServiceDoes) {
    const std::pair<const char*, const char*> names[] {
        {"ann@home.example", "ann@home.example"}, {"ANN", "ann"}, {"", "ann"}};
    for (const auto& [typed, offered] : names) {
        login.setLogin({.sessionToken = "ann|t", .userName = typed});
        EXPECT_EQ(login.storedUsername(), offered);
        EXPECT_EQ(login.userName(), "ann");
        login.restoreLogin(SharedObjectReader::getLogin(*record(SHARED_OBJECT_SESSION_DATA)));
        EXPECT_EQ(login.storedUsername(), offered) << "after a restart";
    }
}

TEST_F(LoginInformationTest, ProgressOfAnUnknownUserGoesToTheNextKnownOne) {
    login.setLogin({.sessionToken = "after signing up"});
    login.updateInventory({{.sku = "BOMB", .quantity = 2}});
    login.addMapCompleted("won");
    login.consumeInventoryItem("BOMB");

    login.setLogin({.sessionToken = "plain", .userName = "ann", .inventory = {{.sku = "BOMB", .quantity = 2}}});
    EXPECT_FALSE(login.isNewMapCompletion("won"));
    EXPECT_EQ(login.getInventoryItemCount("BOMB"), 1);
    EXPECT_TRUE(login.hasConsumedInventoryItems());
}

TEST_F(LoginInformationTest, ForcedItemsNeverReachTheLoggedOutPlayerButTheirUseDoes) {
    login.setLogin(loginOf("ann"));
    login.forceInventory({{.sku = "BOMB", .quantity = 99}, {.sku = "TEST", .quantity = 1}});
    login.consumeInventoryItem("BOMB");
    EXPECT_EQ(login.getInventoryItemCount("BOMB"), 98);

    login.clearLogin();
    EXPECT_EQ(login.getInventoryItemCount("BOMB"), 2);
    EXPECT_FALSE(login.hasInventoryItem("TEST"));
}

TEST_F(LoginInformationTest, MarksTheLastItemWhoseArtFailedByPathOrByAddress) {
    login.updateInventory({
        {.name = "Moon", .assetPaths = {"/moon", "/shared"}},
        {.name = "Sun", .assetPaths = {"/shared"}},
    });
    EXPECT_EQ(login.assetPaths(), (Texts {"/moon", "/shared", "/shared"}));
    login.flagInventoryGraphicLoadError("/MOON");
    EXPECT_FALSE(login.displayInventoryGraphicErrorNotification());

    login.flagInventoryGraphicLoadError("/shared");
    EXPECT_TRUE(login.displayInventoryGraphicErrorNotification());
    EXPECT_EQ(login.getInventoryErrorNames(), Texts {"Sun"});
    login.flagInventoryGraphicLoadError(ProjectSettings::getInstance().service.serverURLBase + "/moon");
    EXPECT_EQ(login.getInventoryErrorNames(), (Texts {"Sun", "Moon"}));
}

} // namespace
