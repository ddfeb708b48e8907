#include "service/ServiceTest.hpp"

#include "base/Strings.hpp"
#include "framework/SharedObjectManager.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "service/receivers/Receivers.hpp"
#include "service/sequences/LoginHandler.hpp"
#include "service/sequences/StartupServerCalls.hpp"
#include "service/sequences/StoredSession.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/RecordNames.hpp"
#include "support/StandInProcess.hpp"

#include <cstdlib>
#include <functional>

namespace {

constexpr double MINUTE = 60'000;

std::shared_ptr<LocalRecord> systemInfo() {
    return SharedObjectManager::getInstance().getSharedObject(SHARED_OBJECT_SYSTEM_INFO);
}

// Built on ServiceTestBase because the client must not run yet when runEarlier() is called: the
// earlier run starts its own client, and this process starts afterwards with singletons that know
// nothing of it.
struct Startup : ServiceTestBase {
    /// Plays an earlier run of the game in a process of its own, on the same records. It is killed after one turn.
    void runEarlier(const std::function<void()>& play) {
        const auto run = [&] {
            start();
            // Has to precede the play. A first look under a changed build number finds no session
            // and the next look does, as TrustsOnlyTheSessionOfTheSameVersion shows, so this look
            // settles the build number for the later run.
            StoredSession::findReusable();
            play();
            device->turn();
            // Skips destructors and exit handlers, so the later run gets no more than what had
            // reached the records by the end of that one turn.
            std::_Exit(0);
        };
        // The statement runs in a child process, which leaves this process's singletons, clock and
        // outcomes untouched. A failed assertion here returns from runEarlier() only; the test
        // itself goes on.
        ASSERT_EXIT(run(), testing::ExitedWithCode(0), "");
    }

    // The clock moves before the client starts, so the client finds the stored session already
    // aged by this much. The watch is set before the calls, so that an outcome which comes at once
    // is noted too.
    void startAfter(double milliseconds) {
        clock->advance(milliseconds);
        start();
        watch(startup);
        startup.makeCalls();
    }

    // Runs the device before each look, because the next call of a sequence may go out only in a
    // later turn. The loop ends at the first look that finds no open call.
    void answerAll() {
        for (device->run(100); network->hasOpenCall(); device->run(100)) network->answer("");
    }

    StartupServerCalls startup;
};

// The handler is held by pointer so that a test can destroy it in the middle of a sequence. After
// that its outcomes can no longer be noted, and such tests check calls or player state instead.
struct Login : ServiceTest {
    Login() { watch(*handler); }

    // The run afterwards gives the sequence time to send its next call, so that the test can
    // answer again straight away.
    void answer(const std::string& text) {
        network->answer(text);
        device->run(200);
    }

    std::unique_ptr<LoginHandler> handler = std::make_unique<LoginHandler>();
};

// Both options are cleared before start() makes the device from them. ServiceTest would be no use
// as a base, since its constructor has already started the client by then.
struct OverHttp : ServiceTestBase {
    OverHttp() {
        options.network = nullptr;
        options.clock = nullptr;
    }

    // The count is the total since the test began, not the number still to come, which is why the
    // test below counts up from 1 to 7. After 6000 turns it gives up without a failure of its own;
    // the check on the outcomes then shows what is lacking.
    void awaitOutcomes(std::size_t count) {
        for (int turn = 0; turn < 6000 && outcomes.size() < count; ++turn) device->run(10);
    }

    StandInProcess service;
};

} // namespace

TEST_F(Startup, WithoutAConnectionEndsAtOnceAndKeepsTheStoredSession) {
    runEarlier([] { logIn(); });
    startAfter(MINUTE);
    EXPECT_EQ(startup.loadingText(), "Connecting To Server...");
    // Nobody answers getSystemInfo, so only the passing of time can end this start-up. One outcome
    // and no second call mean that it gave up instead of going on to the session check.
    device->run(10'100);
    EXPECT_EQ(outcomes, Names {"complete"});
    EXPECT_EQ(network->callNames(), Names {"getSystemInfo"});
    EXPECT_FALSE(ProjectSettings::getInstance().hasWebServerConnection);
    EXPECT_FALSE(login().loggedIn());
    EXPECT_TRUE(StoredSession::restorePlayer());
}

TEST_F(Startup, ReportsTheFirstLaunchWithoutWaitingUntilThatSucceeds) {
    startAfter(0);
    // Each pass first answers getSystemInfo, which completes the start-up while the launch report
    // is still open. The report is then refused with 1000, so the next makeCalls() has to send it
    // again; code 0 settles it, and the third start-up sends none. Three makeCalls() give three
    // outcomes, so the refused report adds none.
    for (const int code : {1000, 0}) {
        network->answer("");
        EXPECT_EQ(outcomes.back(), "complete");
        EXPECT_FALSE(systemInfo()->get("hasRunBefore").flagOr(false));
        network->answer(answerWith(code, ""));
        startup.makeCalls();
    }
    network->answer("");
    EXPECT_EQ(outcomes.size(), 3U);
    EXPECT_FALSE(network->hasOpenCall());
}

TEST_F(Startup, TakesUpAConfirmedSessionWithAllThatHappenedMeanwhile) {
    // The expected values follow from LOGIN_ANSWER and these changes: map B joins A, 3 shields
    // less 1 leave 2, crowns go from 500 to 450 and the pet's experience from 7 to 9.
    runEarlier([] {
        logIn();
        login().addMapCompleted("B");
        login().consumeInventoryItem("SHIELD");
        login().setCrowns(450);
        SelectedPetInformation::getInstance().updateSelectedPetData({.exp = 9});
    });
    // One millisecond below the limit: at exactly 30 minutes the session counts as too old, as
    // ForgetsThePlayerOfASessionThatIsTooOld shows.
    startAfter(30 * MINUTE - 1);
    network->answer("");
    // With getSystemInfo answered, the open call is isSessionValid, which must carry the session
    // id stored by the earlier run.
    EXPECT_EQ(network->calls.back().headers[0].second, "JSESSIONID=session-1");
    answerAll();

    EXPECT_EQ(network->callNames(), (Names {"getSystemInfo", "isSessionValid", "getCrownShopItems", "trackAppLaunch"}));
    EXPECT_EQ(outcomes, Names {"complete"});
    EXPECT_EQ(login().clientSessionId(), "csid-1");
    EXPECT_EQ(login().mapsCompleted(), (Names {"A", "B"}));
    EXPECT_EQ(login().getInventoryItemCount("SHIELD"), 2);
    EXPECT_EQ(login().crowns(), 450);
    EXPECT_EQ(SelectedPetInformation::getInstance().exp(), 9);
    // 5 is the energy at login and 3 what has come back during the time away.
    EXPECT_EQ(SelectedCharacterInformation::getInstance().energy(), 5 + 3);
    EXPECT_EQ(SelectedPetInformation::getInstance().petId(), "p1");
    // The pet's own score of 20 counts here, not the player's 10.
    EXPECT_EQ(MapScoreInformation::getInstance().getMapScore("A"), 20);
    EXPECT_TRUE(ProjectSettings::getInstance().reloadPetData) << "The egg has hatched";
}

TEST_F(Startup, GivesAPlayerWithoutPetsTheScoresBack) {
    // Renaming the elements leaves an answer without any PetData, so map A must show the player's
    // own score of 10 instead of the pet's 20.
    runEarlier([] { logIn(replaceAll(LOGIN_ANSWER, "PetData", "Ignored")); });
    startAfter(MINUTE);
    answerAll();
    EXPECT_EQ(MapScoreInformation::getInstance().getMapScore("A"), 10);
}

TEST_F(Startup, KnowsTheScoresOfAPetThatWaitedForTheEndOfAMap) {
    runEarlier([] {
        // Another pet is in place when the login answer arrives, so p1 has to wait. The process
        // ends before it is taken up, and the next run must still find it along with its score of
        // 20.
        SelectedPetInformation::getInstance().setNonPlayerPet("snortlet");
        logIn();
    });
    startAfter(MINUTE);
    answerAll();
    EXPECT_EQ(SelectedPetInformation::getInstance().petId(), "p1");
    EXPECT_EQ(MapScoreInformation::getInstance().getMapScore("A"), 20);
}

TEST_F(Startup, ForgetsThePlayerOfASessionThatIsTooOld) {
    runEarlier([] { logIn(); });
    startAfter(30 * MINUTE);
    answerAll();
    EXPECT_EQ(network->callNames(), (Names {"getSystemInfo", "trackAppLaunch"}));
    EXPECT_FALSE(StoredSession::restorePlayer());
}

TEST_F(Startup, ForgetsThePlayerOfASessionThatIsRefused) {
    runEarlier([] { logIn(); });
    startAfter(MINUTE);
    network->answer("");
    // The first answer ended getSystemInfo, so this one refuses isSessionValid. The start-up still
    // completes, and the refusal shows only in the stored player being gone.
    network->answer("FAIL=gone");
    EXPECT_EQ(outcomes, Names {"complete"});
    EXPECT_FALSE(StoredSession::restorePlayer());
}

TEST_F(Startup, ForcesATestInventoryAndWaitsForItsArt) {
    startAfter(0);
    // Has to be set before getSystemInfo is answered. The art is then a download that stays
    // pending until the device runs, which is why there is no outcome before run(500).
    login().testInventory = std::vector<GameInventoryItemData> {{.sku = "WORLD", .assetPaths = {"/world.svgz"}}};
    network->answer("");
    EXPECT_EQ(outcomes, Names {});
    device->run(500);
    EXPECT_EQ(outcomes, Names {"complete"});
    EXPECT_TRUE(login().hasInventoryItem("WORLD"));
}

TEST_F(Startup, TrustsOnlyTheSessionOfTheSameVersion) {
    start();
    logIn();
    // Just the first build number gives a session at the first look. Each of the others finds
    // nothing once and then finds the session at the second look, so a change of version costs one
    // look and does not delete what is stored.
    for (const std::string build : {"1.40.0.12", "1.41.0.469654", "1.40", ""}) {
        systemInfo()->set("buildNumber", {build});
        EXPECT_EQ(StoredSession::findReusable().has_value(), build == "1.40.0.12") << build;
        EXPECT_TRUE(StoredSession::findReusable());
    }
}

TEST_F(Login, HandsInWhatWasDoneWhileLoggedOutAndThenLoadsTheRest) {
    for (const char* map : {"A", "B", "C"}) login().addMapCompleted(map);
    login().updateInventory({{.sku = "SHIELD", .quantity = 2}});
    login().consumeInventoryItem("SHIELD");

    handler->login("ann", "pw");
    answer(LOGIN_ANSWER);
    EXPECT_EQ(handler->loadingStatusText(), "Loading Maps...");
    // The maps go out with the latest win first.
    EXPECT_EQ(network->calls.back().form.back().second, "C,B,A") << "Map A is in the service's own list, too";
    // A refusal of the maps is noted as an outcome but does not stop the sequence.
    answer(answerWith(1500));
    EXPECT_EQ(handler->loadingStatusText(), "Using consumable items...");
    // Unlike 3000 in the next test, this code for the used items neither ends the login nor shows
    // up among the outcomes.
    answer(answerWith(6207));
    EXPECT_EQ(handler->loadingStatusText(), "Loading Paid Content...");
    // Even a catalogue that fails to load completes the login, without an "io" outcome.
    network->fail();
    EXPECT_EQ(outcomes, (Names {"1500", "complete"}));
    EXPECT_TRUE(systemInfo()->get("hasLoggedInBefore").flagOr(false));

    handler->login("ann", "pw");
    answer(LOGIN_ANSWER);
    answer(answerWith(0));
    EXPECT_EQ(outcomes.size(), 3U) << "One handler loads the catalogue only once";
}

TEST_F(Login, EndsAtARefusalAndLogsOutWhenUsedItemsAreRefused) {
    handler->login("ann", "wrong");
    answer(answerWith(1001));
    EXPECT_TRUE(login().errorDuringLogin);
    EXPECT_EQ(handler->loadingStatusText(), "");

    login().updateInventory({{.sku = "SHIELD", .quantity = 2}});
    login().consumeInventoryItem("SHIELD");
    handler->login("ann", "pw");
    // The three answers go to the login, the maps and the used items in turn. The 3000 ends the
    // sequence with a logout that clears session, character and pet but keeps the consumed shield
    // on the books for a later login.
    for (const std::string& text : {LOGIN_ANSWER, answerWith(0), answerWith(3000)}) answer(text);
    EXPECT_EQ(outcomes, (Names {"1001", "3000"}));
    EXPECT_EQ(network->callNames().back(), "logoutMinigame");
    EXPECT_FALSE(login().hasSessionToken());
    EXPECT_TRUE(login().hasConsumedInventoryItems());
    EXPECT_FALSE(SelectedCharacterInformation::getInstance().hasSelectedCharacter());
    EXPECT_FALSE(SelectedPetInformation::getInstance().hasPet());
}

TEST_F(Login, MapsThatTheServiceDidNotTakeWaitForTheNextLogin) {
    login().addMapCompleted("guest");
    handler->login("ann", "pw");
    answer(LOGIN_ANSWER);
    // Fails the mapsCompleted call. "guest" therefore stays unlisted, and B joins it because it is
    // won afterwards; A is not among them, since the login answer already lists it.
    network->fail();
    login().addMapCompleted("B");
    EXPECT_EQ(login().mapsCompleted(), (Names {"A", "guest", "B"}));
    EXPECT_EQ(login().unlistedWins(), (Names {"guest", "B"}));
}

TEST_F(Login, AnEarlierAttemptCannotCompleteALaterOne) {
    handler->login("ann", "pw");
    answer(LOGIN_ANSWER);
    answer(answerWith(1500));
    ASSERT_EQ(network->callNames().back(), "getCrownShopItems");
    handler->login("ann", "wrong");
    // This success must not be noted as "complete", because the catalogue that was loading belongs
    // to the first attempt. The only new outcome is the 1001 of the second.
    answer(answerWith(0));
    answer(answerWith(1001));
    EXPECT_EQ(outcomes, (Names {"1500", "1001"}));
}

TEST_F(Login, GoesOnWhenItsScreenHasGone) {
    handler->login("ann", "pw");
    // The sequence must not depend on the handler's lifetime: login, maps and catalogue are still
    // answered in turn, and the loaded catalogue is the proof.
    handler = nullptr;
    for (const std::string& text : {LOGIN_ANSWER, answerWith(0), answerWith(0)}) answer(text);
    EXPECT_TRUE(CrownShopManager::getInstance().hasLoadedInventory(CROWN_SHOP_ID));
}

TEST_F(Login, ThatHasLostItsScreenEndsWithALogout) {
    handler->login("ann", "pw");
    handler = nullptr;
    answer(LOGIN_ANSWER);
    // Clears the login while mapsCompleted is open. Its answer then leads to a logout, where the
    // test above goes on to the catalogue.
    login().clearLogin();
    answer(answerWith(0));
    EXPECT_EQ(network->callNames(), (Names {"loginMinigame", "mapsCompleted", "logoutMinigame"}));
}

TEST_F(Login, OfAnotherUserInheritsNoCharacterAndNoPet) {
    handler->login("ann", "pw");
    for (const std::string& text : {LOGIN_ANSWER, answerWith(0), answerWith(0)}) answer(text);
    ASSERT_TRUE(SelectedPetInformation::getInstance().hasPet());

    handler->login("bob", "pw");
    // Holds neither CharacterData nor PetData, so whatever is still selected afterwards could only
    // be ann's.
    answer(answerWith(0, "<SessionId>session-2</SessionId><CSID>csid-2</CSID><SessionToken>bob|t</SessionToken>"));
    EXPECT_FALSE(SelectedCharacterInformation::getInstance().hasSelectedCharacter());
    EXPECT_FALSE(SelectedPetInformation::getInstance().hasPet());
}

TEST_F(OverHttp, StartUpLoginAndAMapLeaveNoSecretInTheLogOrOnTheDevice) {
    testing::internal::CaptureStderr();
    // Giving switches here replaces start()'s default argument, which turns reportServerRequests
    // off. The log has to name the calls for the checks below to mean anything.
    start({.serviceAddress = service.address});
    StartupServerCalls startup;
    LoginHandler handler;
    watch(startup);
    watch(handler);
    startup.makeCalls();
    awaitOutcomes(1);
    handler.login("demo", "wrong-password");
    awaitOutcomes(2);
    handler.login(" demo ", "biscuits");
    awaitOutcomes(3);
    // Taken now because the later login may bring other ids; those are added further down. An
    // empty entry would be found in any text and fail the test, so this also requires that the ids
    // are there.
    Names secrets {"wrong-password", "biscuits", login().sessionId(), login().clientSessionId()};
    // Only the part behind the last bar is secret: in a token such as "ann|token-1" the front part
    // is the user's name, which the log may show.
    secrets.push_back(split(login().sessionToken(), "|").back());
    BrackleRequester::makeStartMinigameCall("MAP-QA-001", call.receiver<StartMinigameReceiver>(noting()));
    awaitOutcomes(4);
    BrackleRequester::makeQuitMapCall(1, "MAP-QA-001", call.receiver<PetTrainingRewardsReceiver>(noting()));
    awaitOutcomes(5);
    startup.makeCalls();
    awaitOutcomes(6);
    handler.loginWithSessionToken();
    awaitOutcomes(7);
    // Writes out what is still in memory, so that the search through the files covers it.
    device->records().flushAll();
    const std::string log = testing::internal::GetCapturedStderr();

    ASSERT_EQ(outcomes, (Names {"complete", "1001", "complete", "complete", "complete", "complete", "complete"}))
        << log;
    EXPECT_TRUE(SelectedPetInformation::getInstance().hasPet());
    EXPECT_FALSE(CrownShopManager::getInstance().getFeaturedProducts(CROWN_SHOP_ID).empty());
    EXPECT_NE(log.find("username: demo, password: ********"), std::string::npos);
    EXPECT_NE(log.find("isSessionValid"), std::string::npos);

    secrets.insert(secrets.end(), {login().sessionId(), login().clientSessionId()});
    std::string files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(device->home()))
        if (entry.is_regular_file()) files += Files::read(entry.path()).value();
    // Shows that the player's records really are among the files read; without it, an empty folder
    // would pass the search for secrets.
    EXPECT_NE(files.find("characterList"), std::string::npos);
    for (const std::string& secret : secrets) {
        EXPECT_EQ(log.find(secret), std::string::npos) << secret;
        EXPECT_EQ(files.find(secret), std::string::npos) << secret;
    }
}
