#include "Client.hpp"
#include "base/Files.hpp"
#include "base/Strings.hpp"

namespace {

using Refusals = StandInTest;
using Orders = StandInTest;

/// The status code, or the bare text of a refused session up to its message.
std::string outcomeOf(const standin::Response& response) {
    // A refused session is answered with bare text, which readXml could not parse, so this is
    // checked first.
    return response.body.starts_with("FAIL=") ? "FAIL=" : textAt(readXml(response.body), "Status/Code");
}

TEST_F(Refusals, AWrongCallIsRefusedChangesNothingAndIsComplainedOf) {
    // The offers are fetched while they are valid, so each purchase below is wrong in just the
    // field that its row changes.
    const Changes world = client.offerOf("MW-WORLD-ZE");
    const Changes elixir = client.quickOfferOf("225110");
    const Changes egg = client.offerOf("MW-PET-BAT") + Changes {{"charNameId", client.charNameId}};
    // A pet of level 0 is an egg, which the game cannot be started with.
    const std::string eggId = textAt(recordOf(login, "PetData", "PetLevel", "0"), "PetId");
    // The tower must be owned for its row below: it is refused as a power-up although the account
    // has one. Buying comes before the state is read, or it would count as a change.
    client.call("buyCrownShopItem", client.offerOf("MW-TOWER-SUN"));
    // The complaint is just a part of the expected text, in most rows the name of the field at
    // fault.
    const struct {
        std::string call;
        Changes changes;
        std::string outcome, complaint;
    } cases[] {
        {"getSystemInfo", {{"minigameId", "Other"}}, "3000", "minigameId"},
        {"loginMinigame", {{"username", "demo"}}, "3000", "password is missing"},
        {"startMinigame", {{"udid", std::nullopt}}, "3000", "udid is missing"},
        {"startMinigame", {{"petId", eggId}}, "3000", "egg"},
        {"startMinigame", {{"petId", "17"}}, "3000", "petId"},
        {"startMinigame", {{"mapId", "a,b"}}, "3000", "mapId"},
        {"getPetList", {{"charId", "17"}}, "3000", "charId"},
        {"getPetList", {{"csid", "17"}}, "FAIL=", "csid"},
        {"mapsCompleted", {{"gameLevels", "FAIL=,MAP-QA-001"}}, "3000", "gameLevels"},
        {"getPetTrainingRewards", {{"gameCheck", md5("")}}, "3100", "gameCheck"},
        {"getPetTrainingRewards", {{"guid", md5("")}}, "3000", "guid"},
        {"getPetTrainingRewards", {{"score", "1.5"}}, "3000", "score"},
        {"getPetTrainingRewards", {{"playResult", "Gold"}}, "3000", "playResult"},
        {"getPetTrainingRewards", {{"playResult", "RESET"}}, "3000", "quit notice"},
        {"processHighScoreAndReward", {{"gameCheck", md5("")}}, "3100", "gameCheck"},
        {"processHighScoreAndReward", {{"versionNumber", "3"}}, "3000", "versionNumber"},
        {"consumeInventoryItem", {{"productId", "MW-ITEM-SOUP"}}, "6207", "no power-up"},
        {"consumeInventoryItem", {{"productId", "MW-TOWER-SUN"}}, "6207", "no power-up"},
        {"consumeInventoryItem", {{"silver", "1|2"}}, "6207", "silver"},
        {"usePetSnack", {{"snackId", "17"}}, "3000", "snackId"},
        {"buyCrownShopItem", world + Changes {{"price", "1"}}, "6202", "price"},
        {"buyCrownShopItem", world + Changes {{"saleId", "1"}}, "6202", "saleId"},
        {"buyCrownShopItem", world + Changes {{"quantity", "-1"}}, "3000", "quantity"},
        {"buyCrownShopItem", egg + Changes {{"petNameIndices", "0,999"}}, "3000", "petNameIndices"},
        {"buyEnergyElixir", elixir + Changes {{"price", "0"}}, "7202", "price"},
        {"buyPetSnackPack", elixir, "3000", "templateId"},
    };
    const auto before = Files::read(stateFile());
    for (const auto& [call, changes, outcome, complaint] : cases) {
        SCOPED_TRACE(call + ": " + complaint);
        // Uses send and not call, because some of these answers are no XML.
        EXPECT_EQ(outcomeOf(client.send(client.request(call, changes))), outcome);
        const std::vector<std::string> complaints = standIn->takeComplaints();
        // Stops here if the number is wrong, since the next line reads the first complaint.
        ASSERT_EQ(complaints.size(), 1);
        EXPECT_NE(complaints[0].find(complaint), std::string::npos) << complaints[0];
        EXPECT_EQ(Files::read(stateFile()), before);
    }

    // The form of getPetNames carries no csid, so the empty session cookie alone must lead to the
    // refusal. logMessage is answered even then, and without a complaint.
    client.sessionId = "";
    EXPECT_EQ(outcomeOf(client.send(client.request("getPetNames"))), "FAIL=");
    EXPECT_EQ(standIn->takeComplaints().size(), 1);
    EXPECT_EQ(outcomeOf(client.send(client.request("logMessage"))), "0");
}

TEST_F(Orders, EachFaultSpoilsOneAnswerAndOnlySomeLetThePurchaseThrough) {
    using standin::Response;
    const auto isBroken = [](const Response& response) {
        try {
            readXml(response.body);
            return false;
        } catch (const XmlError&) {
            return true;
        }
    };
    const auto csidOf = [](const Response& response) { return textAt(readXml(response.body), "CSID"); };
    // isBooked tells whether the purchase takes effect although its answer is spoiled. Compare
    // "http 500", which stops the call, with "http 500 with-body", which books it and still
    // carries status code 0.
    const struct {
        std::string fault;
        bool isBooked;
        std::function<bool(const Response&)> isAsOrdered;
    } cases[] {
        {"empty", true, [](auto& got) { return got.status == 200 && got.body.empty(); }},
        {"broken", true, [&](auto& got) { return isBroken(got) && got.body.ends_with("Response>"); }},
        {"half", true, [&](auto& got) { return isBroken(got) && !got.body.ends_with("Response>"); }},
        {"fail", false, [](auto& got) { return outcomeOf(got) == "FAIL="; }},
        {"foreign-csid", true, [&](auto& got) { return csidOf(got).size() == 20 && csidOf(got) != client.csid; }},
        {"no-csid", true, [&](auto& got) { return csidOf(got) == "(absent)" && outcomeOf(got) == "0"; }},
        {"code 4201", false, [&](auto& got) { return outcomeOf(got) == "4201" && csidOf(got) == client.csid; }},
        {"http 500", false, [](auto& got) { return got.status == 500 && got.body.empty(); }},
        {"http 500 with-body", true, [](auto& got) { return got.status == 500 && outcomeOf(got) == "0"; }},
        {"late 11", true, [](auto& got) { return got.delay == 11'000 && outcomeOf(got) == "0"; }},
        {"silent", false, [](auto& got) { return got.isLost; }},
    };
    const standin::Request purchase = client.request("buyEnergyElixir", client.quickOfferOf("225110"));
    for (const auto& [fault, isBooked, isAsOrdered] : cases) {
        SCOPED_TRACE(fault);
        // The fault is tied to the purchase, so the calls that crowns() makes in between neither
        // meet it nor use it up.
        order("buyEnergyElixir " + fault + " once");
        // Read anew in each round, because the earlier purchases have already lowered the balance.
        const int before = client.crowns();
        EXPECT_TRUE(isAsOrdered(client.send(purchase)));
        EXPECT_EQ(client.crowns() < before, isBooked);
        // The same request again must get an answer without the fault, which shows that "once" was
        // used up.
        EXPECT_FALSE(isAsOrdered(client.send(purchase)));
    }
}

TEST_F(Orders, StandUntilTheyAreLiftedAndSurviveARestart) {
    order("calls code 7001");
    // The order for a single call goes before the one for all calls, as the answers below show: 0
    // here and 7001 elsewhere.
    order("getPetNames ok");
    order("snacks.svgz http 404");
    restart();
    // Asks twice, because an order without "once" must not wear off.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(numberAt(client.call("isSessionValid"), "Status/Code"), 7001);
    EXPECT_EQ(numberAt(client.call("getPetNames"), "Status/Code"), 0);
    EXPECT_EQ(client.send({"/file/snacks.svgz?v=1"}).status, 404);
    EXPECT_EQ(client.send({"/file/teapup.svgz"}).status, 200);
    order("ok");
    EXPECT_EQ(numberAt(client.call("isSessionValid"), "Status/Code"), 0);

    // Among these are a wrong capital in "startMiniGame", the misspelt "emtpy", orders cut short,
    // an incomplete HTTP status and a negative number of crowns. Each must throw instead of being
    // ignored.
    for (const char* const wrong :
         {"", "startMiniGame empty", "startMinigame", "calls code", "calls http 5", "calls emtpy", "feature prizes",
          "feature nothing off", "price NOTHING 5", "crowns -1"})
        EXPECT_THROW(order(wrong), std::invalid_argument) << wrong;
}

TEST_F(Orders, AChangedPriceIsRefusedWithoutComplaintUntilTheGameQuotesIt) {
    // Fetched before the price changes, so it quotes what was right a moment ago. That is why the
    // refusal must bring no complaint, unlike a price that the game made up.
    const Changes oldOffer = client.offerOf(SHIELD);
    order("price " + SHIELD + " 70");
    EXPECT_EQ(numberAt(client.call("buyCrownShopItem", oldOffer), "Status/Code"), 6202);
    // 10000 less 70 gives 9930, so the refused attempt has cost nothing.
    EXPECT_EQ(numberAt(client.call("buyCrownShopItem", client.offerOf(SHIELD)), "Inventory/Crowns"), 9930);
}

TEST_F(Orders, AFeatureThatIsOffIsAnnouncedAndRefused) {
    // The offers in this table are fetched while all features are still on. Game server and
    // training share the code 4202 and differ in the element that announces them.
    const struct {
        std::string feature, element, call;
        Changes changes;
        int code;
    } cases[] {
        {"prizes", "RewardCodesAvailable", "processHighScoreAndReward", {}, 4203},
        {"game-server", "GameServerAPIAvailable", "getPetTrainingRewards", {}, 4202},
        {"training", "PetTrainingAvailable", "getPetTrainingRewards", {}, 4202},
        {"crown-shop", "WebCrownShopAvailable", "buyCrownShopItem", client.offerOf(SHIELD), 4201},
        {"purchasing", "GamePurchasingAvailable", "buyEnergyElixir", client.quickOfferOf("225110"), 4201},
    };
    for (const auto& [feature, element, call, changes, code] : cases) {
        SCOPED_TRACE(feature);
        order("feature " + feature + " off");
        EXPECT_EQ(numberAt(client.call("getSystemInfo"), element), 0);
        EXPECT_EQ(numberAt(client.call(call, changes), "Status/Code"), code);
        // Switched on again before the next round, so that each code comes from one feature alone.
        order("feature " + feature + " on");
        EXPECT_EQ(numberAt(client.call("getSystemInfo"), element), 1);
        // The same call with the same changes now succeeds, so the refusal above was due to the
        // feature and not to the request.
        EXPECT_EQ(numberAt(client.call(call, changes), "Status/Code"), 0);
    }
}

} // namespace
