/*
 * Checks outgoing service calls against a fake network that records requests and lets a test
 * answer them, fail them or leave them open. The Queue tests drive the transport directly, the
 * Calls tests compare the names, fields and cookies that the request functions produce, and the
 * Waiting tests look at who hears of an outcome. Queued requests go out one at a time, so a test
 * has to answer or cancel one before the next leaves.
 */
#include "service/ServiceTest.hpp"

#include "base/Strings.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/scores/ScoreManager.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/calls/ServerRequester.hpp"
#include "service/calls/URLVariableBuilder.hpp"
#include "service/receivers/Receivers.hpp"
#include "service/transport/RequestLog.hpp"
#include "service/transport/ServerCommunicationManager.hpp"
#include "world/MapLibrary.hpp"

#include <functional>
#include <map>
#include <stdexcept>

using namespace BrackleRequester;

namespace {

using Form = std::map<std::string, std::string>;

// A map drops repeated keys, so a size smaller than the list's reveals a field that is sent twice.
// The order of the fields is lost as well and plays no part in the comparison.
Form asMap(const FormVariables& fields) {
    Form form(fields.begin(), fields.end());
    EXPECT_EQ(form.size(), fields.size()) << "A field is sent twice";
    return form;
}

/// Reads "name=value&name=value".
Form readForm(const std::string& text) {
    Form form;
    // split must return an empty second part for a pair such as "hash=", and a value must not
    // itself contain & or =.
    for (const std::string& pair : split(text, "&")) form[split(pair, "=")[0]] = split(pair, "=")[1];
    return form;
}

struct Queue : ServiceTest {
    void send(
        const std::string& name, const std::function<void()>& onAnswer = [] {}) {
        const auto receiver = std::make_shared<ValidLoginReceiver>();
        watch(*receiver);
        listenings.on(*receiver, EventType::COMPLETE, onAnswer);
        transport.sendURLRequest({"https://localhost/" + name, {{"number", toText(++count)}}, {}, receiver});
    }
    void cancel(const std::string& name) { transport.cancelRequest("https://localhost/" + name); }
    // Answering one call puts the next queued one on the wire, so the loop ends only when the
    // queue is empty too.
    void answerAll() {
        while (network->hasOpenCall()) network->answer("");
    }

    ServerCommunicationManager& transport = ServerCommunicationManager::getInstance();
    int count = 0;
};

using Calls = ServiceTest;
using Waiting = ServiceTest;

} // namespace

TEST_F(Queue, HasOneRequestOnTheWireAndPutsWhatAReceiverSendsLast) {
    // When "a" is answered, b and c are already waiting, so d goes last. The cancel comes too late
    // to change the outcome of "a".
    send("a", [this] {
        send("d");
        cancel("a");
        EXPECT_EQ(network->calls.size(), 2U) << "The next request left before the receiver had returned";
    });
    send("b");
    send("c");
    logMessage("TYPE", "text");
    // The log message goes out beside "a" without joining the queue, and so ahead of b and c,
    // which were sent before it.
    EXPECT_EQ(network->callNames(), (Names {"a", "logMessage"}));
    EXPECT_LE(network->calls[0].maxBytes, 8U << 20);

    answerAll();
    EXPECT_EQ(network->callNames(), (Names {"a", "logMessage", "b", "c", "d"}));
    EXPECT_EQ(outcomes, Names(4, "complete"));
}

TEST_F(Queue, TimesOutTenSecondsAfterTheSendNotTheQueueing) {
    send("slow");
    send("silent");
    send("next");
    // The answer to slow after 8 s puts silent on the wire. Another 9.9 s later silent is 17.9 s
    // old but has been on the wire for less than ten; 0.2 s more bring that to 10.1 s, and it
    // fails with 5501.
    device->run(8000);
    network->answer("");
    device->run(9900);
    EXPECT_EQ(outcomes, Names {"complete"});
    device->run(200);
    EXPECT_EQ(outcomes, (Names {"complete", "io 5501"}));
    EXPECT_EQ(network->callNames().back(), "next");

    network->answer("");
    device->run(30'000);
    EXPECT_EQ(outcomes.size(), 3U);
}

TEST_F(Queue, CancelsTheRequestOnTheWireOrElseTheLatestOfItsPath) {
    cancel("a");
    // With a on the wire and b, c, b waiting, cancelling b removes the later one, which is why the
    // calls end as a, b, c and not as a, c, b. Cancelling a frees the wire for b, and only b and c
    // report an outcome.
    for (const char* name : {"a", "b", "c", "b"}) send(name);
    cancel("unknown");
    cancel("b");
    cancel("a");
    answerAll();
    device->run(30'000);
    EXPECT_EQ(network->callNames(), (Names {"a", "b", "c"}));
    EXPECT_EQ(outcomes, Names(2, "complete"));
}

TEST_F(Queue, MovesOnAfterAListenerHasThrown) {
    send("a", [] { throw std::runtime_error("bug"); });
    send("b");
    // The exception reaches whoever delivers the answer, yet b has to be on the wire by then, or
    // one throwing listener would block the queue.
    EXPECT_THROW(network->answer(""), std::runtime_error);
    EXPECT_EQ(network->callNames(), (Names {"a", "b"}));
    EXPECT_THROW(ServerComRequest("path", {}, {}, nullptr), std::logic_error);
}

TEST(RequestLog, MasksSecretsAlsoInAnswersThatAreCutOrQuoteThem) {
    const ServerComRequest request(
        "path", {{"username", "ann"}, {"password", "hunter2"}}, {{"cookie", "JSESSIONID=ABCDEF"}}, nullptr,
        IgnoreResponse::Yes);
    EXPECT_EQ(RequestLog::describeForm(request.variables()), "username: ann, password: ********");

    // In order: a repeated tag, a tag with an attribute and CDATA, an answer cut off inside the
    // secret, an empty tag that must not swallow what follows, and plain text that quotes the
    // request's own cookie id and password.
    const std::pair<std::string, std::string> cases[] {
        {"<A><CSID>1</CSID><B>2</B><CSID>3</CSID></A>", "<A><CSID>********</CSID><B>2</B><CSID>********</CSID></A>"},
        {"<SessionToken a='b'><![CDATA[x]]></SessionToken>", "<SessionToken a='b'>********</SessionToken>"},
        {"<A><SessionId>5A3C", "<A><SessionId>********"},
        {"<SessionId/><B>2</B>", "<SessionId/><B>2</B>"},
        {"FAIL=ABCDEF does not go with hunter2", "FAIL=******** does not go with ********"},
    };
    for (const auto& [answer, masked] : cases) EXPECT_EQ(RequestLog::maskAnswer(answer, request), masked);

    // The password holds a literal %25, which encoding turns into %2525. The quotes are the raw
    // text, form encoding with + for a blank, percent encoding with lower-case digits, and XML
    // escapes.
    const ServerComRequest encodedRequest("path", {{"password", "100%25 B&B's é"}}, {}, nullptr, IgnoreResponse::Yes);
    for (const std::string quote :
         {"100%25 B&B's é", "100%2525+B%26B%27s+%C3%A9", "100%2525%20b%26b's%20%c3%a9", "100%25 B&amp;B&#39;s é"})
        EXPECT_EQ(RequestLog::maskAnswer("no " + quote + "!", encodedRequest), "no ********!") << quote;
}

TEST_F(Calls, EachHasExactlyItsFieldsAndItsCookie) {
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.platform = "P";
    settings.udid = "U";
    settings.startingGameTime = clock->wallTime() - 61'234;
    logIn();
    MapLibrary::getInstance().lastPlayedMap = "M";
    ScoreManager& scores = ScoreManager::getInstance();
    scores.add(1500);
    // The points are added first, because the guid is the start of the cipher that is read here.
    // The expected gameCheck joins game name, score, guid, game time and last played map before
    // hashing.
    const std::string guid = scores.cipher().substr(0, 32);
    const std::string played =
        "&csid=csid-1&charId=c1&petId=p1&versionNumber=4&gameTime=61234&wave=3&platform=P&udid=U";
    const std::string scored = played + "&score=1500&hash=" + scores.hash() + "&cipher=" + scores.cipher()
        + "&gameCheck=" + md5("Munchwall1500" + guid + "61234M");
    const std::string bought = "&charId=c1&saleId=S&price=9&csid=csid-1&platform=P";
    // The first use sets all the columns and the second only its sku, so the row below also shows
    // the defaults: -1 for ids, null for the map, 1 for the quantity and 0 for the other numbers.
    const std::vector<ConsumeItemInformation> uses {
        {"X", "c1", "p1", 1, "M", 2, 3, 4, 5, 1, 6, 7, "fire", 8, 9}, {.sku = "Y"}};

    const auto to = std::make_shared<FirstRunReceiver>();
    // A row holds the call, its name on the wire, the session id in its cookie (empty for no
    // cookie) and its fields without minigameId. The first row shows that spaces around a user
    // name go while a tab stays, and that a password is sent as typed. An empty argument of
    // makeIsValidCall() falls back to the current login.
    const struct {
        std::function<void()> make;
        std::string name;
        std::string cookie;
        std::string fields;
    } cases[] {
        {[&] { makeLoginCall("  \ta b ", " pw ", to); }, "loginMinigame", "",
         "&username=\ta b&password= pw &platform=P&udid=U"},
        {[&] { makeLoginWithSessionTokenCall(to); }, "loginMinigame", "",
         "&sessionToken=ann|token-1&platform=P&udid=U"},
        {[&] { makeLoginWithSessionTokenCall(to, "T"); }, "loginMinigame", "", "&sessionToken=T&platform=P&udid=U"},
        {[&] { makeLogoutCall(); }, "logoutMinigame", "session-1", "&csid=csid-1"},
        {[&] { makeIsValidCall("", "C", to); }, "isSessionValid", "session-1", "&csid=C"},
        {[&] { makeIsValidCall("S", "", to); }, "isSessionValid", "S", "&csid=csid-1"},
        {[&] { makeGetSystemInfoCall(to); }, "getSystemInfo", "", ""},
        {[&] { makeIsContractValidCall(to); }, "isContractVersionCurrent", "", "&contractVersion=4"},
        {[&] { makeFirstRunCall(to); }, "trackAppLaunch", "", "&platform=P&udid=U"},
        {[&] { makeMapsCompletedCall("B,A", to); }, "mapsCompleted", "session-1", "&gameLevels=B,A"},
        {[&] { retrievePetList(to); }, "getPetList", "session-1", "&charId=c1&csid=csid-1"},
        {[&] { retrieveCharacterList(to); }, "getCharacterList", "session-1", "&csid=csid-1"},
        {[&] { makeUpdateCharacterCall(AccountOnly::Yes, to); }, "updateCharacterData", "session-1", "&acctOnly=1"},
        {[&] { makeUpdateCharacterCall(AccountOnly::No, to); }, "updateCharacterData", "session-1",
         "&acctOnly=0&charId=c1&csid=csid-1"},
        {[&] { makeUseSnackCall("7", to); }, "usePetSnack", "session-1",
         "&charId=c1&petId=p1&snackId=7&csid=csid-1&platform=P&udid=U"},
        {[&] { makeStartMinigameCall("M", to); }, "startMinigame", "session-1",
         "&charId=c1&petId=p1&mapId=M&csid=csid-1&platform=P&udid=U"},
        {[&] { makePetTrainingRewardsCall(true, 3, "gold", to); }, "getPetTrainingRewards", "session-1",
         scored + "&mapId=M&isComplete=1&gameName=Munchwall&playResult=GOLD&guid=" + guid},
        {[&] { makeQuitMapCall(3, "MAP-QA-001", to); }, "getPetTrainingRewards", "session-1",
         played + "&mapId=MAP-QA-001&score=-1&isComplete=0&hash=&cipher=&guid=&gameName=Munchwall&playResult=RESET"
             + "&gameCheck=fa812f5a75030f0b423ec2a1df534120"},
        {[&] { makeCheckHighScoreCall("M", 3, "Gold", to); }, "processHighScoreAndReward", "session-1",
         scored + "&gameLevel=M&currentGameId=game-1&playResult=LOSS"},
        {[&] { makeConsumeInventoryItemCall(uses, to); }, "consumeInventoryItem", "session-1",
         "&productId=X|Y&charId=c1|-1&petId=p1|-1&energyBalance=1|0&mapId=M|null&petExp=2|0&petUpgradeLevel=3|0"
         "&wave=4|0&score=5|0&quantity=1|1&foodRemaining=6|0&silver=7|0&guardianType=fire|&guardianLevel=8|0"
         "&thistlewickPctFull=9|0&platform=P&udid=U&csid=csid-1"},
        {[&] { makeGetCrownsPricesCall(to); }, "getCrownsItemPrices", "session-1",
         "&itemList=225110,240089,225472&csid=csid-1"},
        {[&] { makeBuyEnergyCall(9, "S", to); }, "buyEnergyElixir", "session-1", bought + "&templateId=225110"},
        {[&] { makeBuySnackCall("T", "S", 9, to); }, "buyPetSnackPack", "session-1", bought + "&templateId=T"},
        {[&] { makeBuyCrownShopItemCall("I", "S", 9, to, 4); }, "buyCrownShopItem", "session-1",
         bought + "&productId=I&quantity=4"},
        {[&] { makeBuyCrownShopPetCall("I", "S", 9, 3, 7, to); }, "buyCrownShopItem", "session-1",
         bought + "&productId=I&quantity=1&charNameId=n1&petNameIndices=3,7"},
        {[&] { getPetNames(to); }, "getPetNames", "session-1", ""},
        {[&] { logMessage("T", "text"); }, "logMessage", "session-1", "&msgType=T&param=text&csid=csid-1"},
        {[&] { ServerRequester::makeGetCrownShopInventoryCall("S", to); }, "getCrownShopItems", "session-1",
         "&charId=c1&storeId=S&csid=csid-1"},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        network->calls.clear();
        expected.make();
        ASSERT_EQ(network->callNames(), Names {expected.name});
        EXPECT_EQ(asMap(network->calls[0].form), readForm("minigameId=Munchwall" + expected.fields));
        const RequestHeaders cookie {{"cookie", "JSESSIONID=" + expected.cookie}};
        EXPECT_EQ(network->calls[0].headers, expected.cookie.empty() ? RequestHeaders() : cookie);
        cancelLastRequest();
        // A call that the cancel has not closed is answered, so that it cannot hold up the next
        // row.
        if (network->hasOpenCall()) network->answer("");
    }

    const ScoreReport report {
        .mapId = "MAP-QA-001", .score = 1500, .cipher = "0123456789abcdef0123456789abcdefTAIL", .gameTime = 61'234};
    // The expected digest is a literal and not computed with md5() as above, so a changed md5()
    // would show here. An absent field fails too, as operator[] then yields an empty string.
    EXPECT_EQ(
        asMap(URLVariableBuilder::getPetTrainingRewardsVars(report, true))["gameCheck"],
        "f2cb93a0eb4ad64c9eb2dd2baefd24f0");
}

TEST_F(Calls, NameThePetOnlyWhereTheServiceNeedsIt) {
    const auto to = std::make_shared<FirstRunReceiver>();
    // Answering frees the wire for the next call. The word "absent" keeps a field that was not
    // sent apart from one that was sent empty.
    const auto sentPetId = [this] {
        const Form form = asMap(network->calls.back().form);
        network->answer("");
        return form.contains("petId") ? form.at("petId") : "absent";
    };
    makeStartMinigameCall("M", to);
    EXPECT_EQ(sentPetId(), "absent");
    makePlayForCodesStartMinigameCall("M", to);
    EXPECT_EQ(sentPetId(), "");
    ProjectSettings::getInstance().defaultPetId = 3;
    makeCheckHighScoreCall("M", 0, "", to);
    EXPECT_EQ(sentPetId(), "3");

    logIn();
    // With p1 marked as equipped the start call leaves it out, although the table above has the
    // same call naming p1 after a plain login. The play-for-codes call still names it.
    SelectedPetInformation::getInstance().equippedPetId = "p1";
    makeStartMinigameCall("M", to);
    EXPECT_EQ(sentPetId(), "absent");
    makePlayForCodesStartMinigameCall("M", to);
    EXPECT_EQ(sentPetId(), "p1");
}

TEST_F(Calls, UsedItemsAreSentOnceButAgainAfterACancel) {
    logIn();
    login().consumeInventoryItem("SHIELD");
    const auto note = [this](bool success, int, const std::string&) {
        outcomes.push_back(success ? "sent" : "failed");
    };
    login().processConsumedItemList(note);
    cancelLastRequest();
    // This call does not resend the use at once but fetches the stock with updateCharacterData.
    // The next call joins it, so one new request serves both and both are notified. The answer
    // still lists 3 shields, as many as at login, and therefore the use goes out again.
    login().processConsumedItemList(note);
    login().processConsumedItemList(note);
    // The cancelled request may have arrived. The stock shows that it has not.
    network->answer(answerWith(0, "<Inventory><Item><Sku>SHIELD</Sku><Quantity>3</Quantity></Item></Inventory>"));
    network->answer(answerWith(0));
    EXPECT_EQ(network->callNames(), (Names {"consumeInventoryItem", "updateCharacterData", "consumeInventoryItem"}));
    EXPECT_EQ(outcomes, (Names {"sent", "sent"})); // The cancelled request has no outcome.
}

TEST_F(Waiting, AFailureWithoutAHandlerLeadsToTheErrorScreen) {
    logIn();
    std::vector<int> shown;
    // Six requests fail but four codes reach the screen: 5000 for a broken connection, 5100 for a
    // security error, 5302 for a FAIL answer and the status itself for a refusal. In the last two
    // requests a handler takes the failure instead.
    ServiceCall screen([&](int code, std::string_view) { shown.push_back(code); });
    const auto ask = [&](CallOutcomes handlers) { retrievePetList(screen.receiver<PetListReceiver>(handlers)); };
    ask({});
    network->fail();
    ask({});
    network->fail(EventType::SECURITY_ERROR);
    ask({});
    network->answer("FAIL=gone");
    ask({});
    network->answer(answerWith(7100));
    ask({.refused = [] {}});
    network->answer(answerWith(7100));
    ask({.failed = [] {}});
    network->fail();
    EXPECT_EQ(shown, (std::vector {5000, 5100, 5302, 7100}));
}

TEST_F(Waiting, AScreenThatHasGoneHearsNothingButItsPurchaseIsBooked) {
    logIn();
    auto screen = std::make_unique<ServiceCall>();
    makeBuyEnergyCall(9, "S", screen->receiver<BuyEnergyReceiver>(noting()));
    // Destroying the ServiceCall silences its handlers but leaves the request open, so the
    // receiver still books the 491 crowns. cancel(), used at the end of this test, closes the
    // request as well.
    screen = nullptr;
    network->answer(answerWith(0, "<CSID>csid-1</CSID><Inventory><Crowns>491</Crowns></Inventory>"));
    EXPECT_EQ(outcomes, Names {});
    EXPECT_EQ(login().crowns(), 491);

    // The error callback destroys the very object that calls it, so ServiceCall must not touch its
    // own members after the callback returns.
    screen = std::make_unique<ServiceCall>([&](int, std::string_view) { screen = nullptr; });
    makeBuyEnergyCall(9, "S", screen->receiver<BuyEnergyReceiver>({}));
    network->fail();
    EXPECT_EQ(screen, nullptr);

    makeBuyEnergyCall(9, "S", call.receiver<BuyEnergyReceiver>(noting()));
    call.cancel();
    EXPECT_FALSE(network->hasOpenCall());
    EXPECT_FALSE(call.isWaiting());
}
