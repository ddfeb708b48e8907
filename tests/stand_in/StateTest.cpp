#include "Client.hpp"
#include "base/Files.hpp"
#include "support/Interruption.hpp"

#include <set>

namespace {

using State = StandInTest;

TEST_F(State, EverythingSurvivesARestart) {
    client.call("buyCrownShopItem", client.offerOf("MW-TOWER-MOON"));
    client.call("processHighScoreAndReward", {{"petId", "0"}});
    client.call("startMinigame");
    const standin::Request training = client.request("getPetTrainingRewards");
    client.send(training);
    waitSeconds(100);
    // The training request is the one already sent, so asking again books nothing and shows
    // whether its answer is remembered across the restart.
    const auto everything = [&] {
        return client.send(training).body + client.call("getPetList").toText()
            + client.call("updateCharacterData").toText() + client.call("mapsCompleted").toText();
    };
    const std::string before = everything();
    restart();
    EXPECT_EQ(everything(), before);
    // The login comes last because it would replace the session that the comparison uses on both
    // sides of the restart.
    EXPECT_EQ(
        textAt(client.logIn({{"sessionToken", textAt(login, "SessionToken")}}), "MapScores"),
        "id=MAP-QA-001|score=1500");
}

TEST_F(State, NeitherTheFileNorTheLogHoldsASecret) {
    const std::string token = textAt(login, "SessionToken");
    // This login puts the token itself into a request, so the log has had the chance to record it.
    client.logIn({{"sessionToken", token}});
    std::string kept = *Files::read(stateFile());
    for (const standin::LoggedCall& call : standIn->calls())
        for (const auto& [field, value] : call.form) kept += call.name + ' ' + field + '=' + value + '\n';

    // Proves that the log was really collected; otherwise the search for secrets would succeed on
    // an empty text.
    EXPECT_NE(kept.find("loginMinigame username=demo"), std::string::npos);
    // The first five characters of the token are the account name and a bar. The name may appear
    // in the log, so only the rest is searched for.
    for (const std::string& secret : {std::string("biscuits"), token.substr(5), client.sessionId})
        EXPECT_EQ(kept.find(secret), std::string::npos) << secret;
}

TEST_F(State, ADamagedFileIsPutAsideWithAMessage) {
    const std::string good = *Files::read(stateFile());
    // Half a file, an empty one, a number that is none, and an unknown order.
    const std::string damaged[] {
        good.substr(0, good.size() / 2), "", "<state><account name='demo' crowns='many'/></state>",
        "<state><order>calls burn</order></state>"};
    int count = 0;
    for (const std::string& text : damaged) {
        Files::write(stateFile(), text);
        restart();
        // Files put aside earlier stay, so the number at the end rises from 1 to 4.
        const std::string aside = stateFile().string() + ".damaged-" + std::to_string(++count);
        EXPECT_EQ(Files::read(aside), text);
        const std::vector<std::string> complaints = standIn->takeComplaints();
        ASSERT_EQ(complaints.size(), 1);
        EXPECT_TRUE(complaints[0].ends_with(aside)) << complaints[0];
    }
    // After the last damaged file the service starts afresh, and the account can log in.
    EXPECT_EQ(numberAt(client.logIn(), "Inventory/Crowns"), 10'000);
}

TEST_F(State, AKillAtAnyMomentLeavesTheOldOrTheNew) {
    const standin::Request purchase = client.request("buyCrownShopItem", client.offerOf("MW-WORLD-ZE"));
    const std::string old = *Files::read(stateFile());
    std::set<int> balances;
    // The purchase runs in a child process that is killed one system call later each round, until
    // it finishes unharmed. The child's memory is lost, so only the file can tell this process
    // about the purchase.
    for (int call = 1; runUntilCall(call, [&] { client.send(purchase); }); ++call) {
        const XmlNode inventory = client.call("updateCharacterData").child("Inventory");
        // Balance and item must fit together: paid and owned, or neither.
        EXPECT_EQ(numberAt(inventory, "Crowns"), recordOf(inventory, "Item", "Sku", "MW-WORLD-ZE") ? 9100 : 10'000);
        balances.insert(numberAt(inventory, "Crowns"));
        // Each round has to start without the purchase.
        Files::write(stateFile(), old);
    }
    // Both results must have occurred, or the kills did not reach from before the save to after
    // it.
    EXPECT_EQ(balances.size(), 2);
}

TEST_F(State, APurchaseThatCannotBeSavedFailsAndCostsNothing) {
    const standin::Request purchase = client.request("buyCrownShopItem", client.offerOf(SHIELD));
    // A directory with this name can't be opened as a file for writing, which makes the save fail.
    std::filesystem::create_directory(stateFile().string() + ".new");
    EXPECT_EQ(client.send(purchase).status, 500);
    EXPECT_EQ(standIn->takeComplaints().size(), 1);
    EXPECT_EQ(client.crowns(), 10'000);
}

} // namespace
