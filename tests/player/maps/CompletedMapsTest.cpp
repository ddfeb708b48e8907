/*
 * Checks in whose list a won map ends up when logins, logouts and restarts lie between. A win
 * belongs to the user who is logged in or whose session merely ended; without such an owner it
 * waits for the next user who logs in. A login joins the service's list with the wins waiting for
 * that user, and these count as unlisted until a list from the service names them.
 */
#include "player/maps/CompletedMaps.hpp"

#include "player/PlayerTest.hpp"
#include "settings/RecordNames.hpp"

namespace {

using Texts = std::vector<std::string>;

/// At the service each user has one map, which is named after them.
struct CompletedMapsTest : PlayerTest {
    Texts mapsAfterLogin(const std::string& user) {
        login.setLogin(loginOf(user));
        return login.mapsCompleted();
    }
};

TEST_F(CompletedMapsTest, AWinWaitsForItsOwnerWhoeverPlaysInBetween) {
    inEarlierRun([&] {
        login.setLogin(loginOf("ann"));
        login.addMapCompleted("won with a login");
        // Ends the session without a choice to log out, so ann remains the owner of the next win.
        login.clearLogin();
        login.addMapCompleted("won after the session's end");
    });
    login.restoreLoggedOutData();
    EXPECT_FALSE(login.isNewMapCompletion("won after the session's end"));
    // Even after the restart, and without a login, this win is ann's.
    login.addMapCompleted("won after a restart");

    EXPECT_EQ(mapsAfterLogin("bob"), Texts {"map of bob"});
    EXPECT_FALSE(login.completedMapsNeedReconciliation());
    login.logOutByChoice();
    const Texts wins {"won with a login", "won after the session's end", "won after a restart"};
    // The service's maps come first, then the wins in the order in which they were won.
    EXPECT_EQ(mapsAfterLogin("ann"), (Texts {"map of ann", wins[0], wins[1], wins[2]}));
    EXPECT_EQ(login.unlistedWins(), wins);

    login.setMapsCompleted({"map of ann", wins[0], wins[1], wins[2]});
    EXPECT_TRUE(login.unlistedWins().empty());
}

TEST_F(CompletedMapsTest, AWinWithoutAnOwnerGoesToTheNextUserWhoLogsIn) {
    inEarlierRun([&] {
        login.addMapCompleted("won before the first login");
        EXPECT_EQ(mapsAfterLogin("ann"), (Texts {"map of ann", "won before the first login"}));
        // Logging out by choice ends the ownership. The map is then new again, though ann has it,
        // and only its second win is not.
        login.logOutByChoice();
        EXPECT_TRUE(login.addMapCompleted("map of ann"));
        EXPECT_FALSE(login.addMapCompleted("map of ann"));
    });
    login.restoreLoggedOutData();
    login.addMapCompleted("won after a restart");
    // Bob gets the ownerless wins from before and after the restart, but not the one that already
    // went to ann.
    EXPECT_EQ(mapsAfterLogin("bob"), (Texts {"map of bob", "map of ann", "won after a restart"}));
    EXPECT_EQ(mapsAfterLogin("ann"), (Texts {"map of ann", "won before the first login"}));
}

TEST_F(CompletedMapsTest, AnUpdateOfTheGameLosesNoWin) {
    struct Case {
        const char* lastUser;
        const char* next;
        bool isTheirs;
    };
    for (const Case& one :
         {Case {"ann", "ann", true}, {"ann", "bob", false}, {"", "bob", true}, {"def", "bob", true}}) {
        SCOPED_TRACE(std::string(one.lastUser) + " then " + one.next);
        // Removes what the case before has stored, so that only the two values set below are
        // restored.
        record(SHARED_OBJECT_LOGGED_OUT_DATA)->clear();
        record(SHARED_OBJECT_LOGGED_OUT_DATA)->set("loggedOutUserName", {std::string(one.lastUser)});
        record(SHARED_OBJECT_LOGGED_OUT_DATA)->set("mapsCompletedList", {RecordValue::List {{std::string("won")}}});
        login.restoreLoggedOutData();
        // An empty name and "def" both stand for no owner, so bob gets the win. With "ann" stored
        // it passes him by.
        mapsAfterLogin(one.next);
        EXPECT_EQ(login.isNewMapCompletion("won"), !one.isTheirs);
        mapsAfterLogin("ann");
        // Ann lacks the win only if bob has received it.
        EXPECT_EQ(login.isNewMapCompletion("won"), one.next == std::string("bob") && one.isTheirs);
    }
}

TEST_F(CompletedMapsTest, ALateListOfTheServiceTakesNoWinBack) {
    login.setLogin(loginOf("ann"));
    login.addMapCompleted("won meanwhile");
    // The list was made without the win, which is therefore kept and put behind the service's
    // maps.
    login.setMapsCompleted({"map of ann", "another"});
    EXPECT_EQ(login.mapsCompleted(), (Texts {"map of ann", "another", "won meanwhile"}));

    login.logOutByChoice();
    login.addMapCompleted("map of ann");
    // Nobody is logged in, so this list must not use up the ownerless win, although it names the
    // same map.
    login.setMapsCompleted({"map of ann"});
    EXPECT_EQ(mapsAfterLogin("bob"), (Texts {"map of bob", "map of ann"}));
}

TEST_F(CompletedMapsTest, AReplayTakesBackOnlyWhatTheServiceDoesNotHave) {
    login.setLogin(loginOf("ann"));
    for (const char* mapId : {"first", "second"}) ASSERT_TRUE(login.addMapCompleted(mapId));
    // The list confirms "first" and leaves "second" as an unlisted win, so only "second" can be
    // taken back. It also replaces the map from the login.
    login.setMapsCompleted({"first"});
    for (const char* mapId : {"first", "second"}) login.takeBackMapCompleted(mapId);
    EXPECT_EQ(login.mapsCompleted(), Texts {"first"});
}

} // namespace
