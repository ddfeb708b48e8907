#include "Client.hpp"
#include "base/Strings.hpp"

namespace {

using Rules = StandInTest;

// Sent to getPetTrainingRewards, this ends a map without changing the energy. The answer also
// lists the snacks that are left, so a test can use it to look at them.
const Changes QUIT_NOTICE {
    {"score", "-1"}, {"isComplete", "0"}, {"hash", ""}, {"cipher", ""}, {"guid", ""}, {"playResult", "RESET"},
};

// Asks for the list anew each time, so a node fetched earlier keeps the old values for comparison.
XmlNode petNamed(Client& client, std::string_view name) {
    return recordOf(client.call("getPetList"), "PetData", "PetName", name);
}

// The answer is for the character in client.charId, so a test that switches characters reads the
// energy of the new one.
int energyOf(Client& client) {
    const Changes withCharacter {{"acctOnly", "0"}, {"charId", client.charId}, {"csid", client.csid}};
    return numberAt(client.call("updateCharacterData", withCharacter), "CharacterData/Energy");
}

// Tests compare the sum, so they don't depend on how the gained points are spread over the five
// stats.
int statSum(const XmlNode& pet) {
    int sum = 0;
    for (const char* const stat : {"Strength", "Agility", "Will", "Intellect", "Power"}) sum += numberAt(pet, stat);
    return sum;
}

// Adds up the quantities, because one record can stand for several snacks of a kind.
int snackCount(const XmlNode& answer) {
    int count = 0;
    for (const XmlNode* const snack : answer.children("SnackData")) count += numberAt(*snack, "Qty");
    return count;
}

// Each cost is the difference to an energy of 30: 26 left means that the map cost 4.
TEST_F(Rules, AMapCostsEnergyByThePetsLevel) {
    const auto costOf = [&](const Changes& pet) {
        order("energy 30");
        const int left = numberAt(client.call("startMinigame", pet), "CharacterData/Energy");
        // Ending the map matters for the next measurement: a pet that is still equipped would
        // count in the case without a petId. The check after it shows that quitting gives no
        // energy back.
        client.call("getPetTrainingRewards", QUIT_NOTICE);
        EXPECT_EQ(energyOf(client), left);
        return 30 - left;
    };
    EXPECT_EQ(costOf({}), 4);
    EXPECT_EQ(costOf({{"petId", textAt(petNamed(client, "Baron Pudding"), "PetId")}}), 10);
    EXPECT_EQ(costOf({{"petId", std::nullopt}}), 2);

    // Without an end of the map the pet stays equipped, and the game leaves its id out.
    order("energy 30");
    client.call("startMinigame");
    // The result is 26 again: the equipped pet costs 4, counted from 30 and not from the 26 of the
    // first start. A map without a pet would leave 28, and paying for both starts would leave 22.
    EXPECT_EQ(numberAt(client.call("startMinigame", {{"petId", std::nullopt}}), "CharacterData/Energy"), 26);

    // The second character is chosen before its pet is looked up, and both ids must be changed for
    // the next start.
    client.charId = textAt(*login.children("CharacterData")[1], "CharId");
    client.petId = textAt(petNamed(client, "Chef Waffles"), "PetId");
    EXPECT_EQ(costOf({}), 10);
}

// One point comes back every 600 seconds. After 599 seconds the energy is still 3, too little for
// a map that costs 4. After 900 it is 4, with 300 seconds left over. The payment leaves 0 but
// keeps those 300, so another 300 seconds bring the next point.
TEST_F(Rules, EnergyComesBackAndAPaymentKeepsTheTimeWaited) {
    order("energy 3");
    waitSeconds(599);
    EXPECT_EQ(numberAt(client.call("startMinigame"), "Status/Code"), 7100);
    waitSeconds(301);
    EXPECT_EQ(numberAt(client.call("startMinigame"), "CharacterData/Energy"), 0);
    client.call("getPetTrainingRewards");
    waitSeconds(300);
    EXPECT_EQ(energyOf(client), 1);
    // A clock that is set back must not push the energy below 0.
    waitSeconds(-100'000);
    EXPECT_EQ(energyOf(client), 0);
    // Less the step back, 900'000 seconds remain, enough for 1500 points, but the energy stops at
    // 60.
    waitSeconds(1'000'000);
    EXPECT_EQ(energyOf(client), 60);

    order("energy 0");
    // The elixir fills the energy up to 60 and costs 250 of the 10'000 crowns.
    const XmlNode bought = client.call("buyEnergyElixir", client.quickOfferOf("225110"));
    EXPECT_EQ(numberAt(bought, "CharacterData/Energy"), 60);
    EXPECT_EQ(numberAt(bought, "Inventory/Crowns"), 9750);
}

TEST_F(Rules, AMapForPrizesCostsNothingAndPaysOnce) {
    EXPECT_NE(textAt(client.call("startMinigame"), "CurrentGameId"), "(absent)");
    // The request is built once and sent twice. The second answer must equal the first byte for
    // byte, so the prizes are the same ones and not a new draw.
    const standin::Request claim = client.request("processHighScoreAndReward", {{"petId", "3"}});
    const std::string first = client.send(claim).body;
    EXPECT_EQ(readXml(first).children("Reward").size(), 4);
    EXPECT_EQ(client.send(claim).body, first);
    // The energy is full again, so the start of a map that ends with prizes has taken nothing for
    // good.
    EXPECT_EQ(energyOf(client), 60);

    // Empty ids for character and pet are accepted when a map is started.
    EXPECT_EQ(numberAt(client.call("startMinigame", {{"charId", ""}, {"petId", ""}}), "Status/Code"), 0);
    const Changes loss {{"playResult", "LOSS"}, {"gameLevel", "MAP-QA-002"}, {"score", "7"}, {"wave", "3"}};
    EXPECT_TRUE(client.call("processHighScoreAndReward", loss).children("Reward").empty());

    // A new login shows what the account has kept: the map that was won is listed with its score,
    // and the lost MAP-QA-002 appears in neither list.
    const XmlNode again = client.logIn();
    EXPECT_EQ(textAt(again, "MapsCompleted"), "MAP-QA-001");
    EXPECT_EQ(textAt(again, "MapScores"), "id=MAP-QA-001|score=1500");
    EXPECT_EQ(textAt(again, "PetData/MapScores"), ""); // A lost map has no best score.
}

TEST_F(Rules, TrainingRaisesThePetOnceAndRemembersTheBestScore) {
    const XmlNode before = petNamed(client, "Sir Toffee");
    const standin::Request training = client.request("getPetTrainingRewards");
    const XmlNode changed = readXml(client.send(training).body).child("PetData");
    EXPECT_EQ(numberAt(changed, "PetLevel"), 3);
    // The gain of 40 takes the pet from 125 to 165. The new level uses up 150, which leaves 15.
    EXPECT_EQ(numberAt(changed, "Exp"), 125 + 2 * 20 - 150);
    EXPECT_EQ(numberAt(changed, "ExpNextLevel"), 350);
    EXPECT_EQ(changed.children("Talent").size(), 2);
    // The answer carries only part of the pet's record; the name is not in it.
    EXPECT_FALSE(changed.child("PetName"));

    // The same request again must leave the experience at 15 and the stats 8 above the start. A
    // second booking would show in both.
    const XmlNode repeated = readXml(client.send(training).body).child("PetData");
    EXPECT_EQ(numberAt(repeated, "Exp"), 15);
    EXPECT_EQ(statSum(repeated), statSum(before) + 8);

    // Neither call may touch the best score: 900 is below the 1500 already reached, and the map
    // with 40 was not completed.
    client.call("getPetTrainingRewards", {{"score", "900"}});
    client.call("getPetTrainingRewards", {{"mapId", "MAP-QA-002"}, {"score", "40"}, {"isComplete", "0"}});
    EXPECT_EQ(textAt(petNamed(client, "Sir Toffee"), "MapScores"), "id=MAP-QA-001|score=1500")
        << "the other map was lost";
    // The maps are sent unsorted, and the answer lists them in order.
    const XmlNode maps = client.call("mapsCompleted", {{"gameLevels", "MAP-VO-002,MAP-QA-001,MAP-VO-001"}});
    EXPECT_EQ(textAt(maps, "MapsCompleted"), "MAP-QA-001,MAP-VO-001,MAP-VO-002");
}

// Training and a snack both raise the experience, while the level stays at 6 and the stats keep
// their sum.
TEST_F(Rules, APetAtItsMaximumGainsOnlyExperience) {
    client.charId = textAt(*login.children("CharacterData")[1], "CharId");
    const XmlNode before = petNamed(client, "Chef Waffles");
    client.petId = textAt(before, "PetId");
    client.call("getPetTrainingRewards");
    const XmlNode snacks = client.call("buyPetSnackPack", client.quickOfferOf("240089"));
    client.call("usePetSnack", {{"snackId", textAt(snacks, "SnackData/TemplateId")}});

    const XmlNode after = petNamed(client, "Chef Waffles");
    EXPECT_EQ(statSum(after), statSum(before));
    EXPECT_EQ(numberAt(after, "PetLevel"), 6);
    EXPECT_GT(numberAt(after, "Exp"), 120);
}

// The check values are written out here and not calculated, so a change to the calculation can't
// alter both sides at once.
TEST_F(Rules, TheKnownDigestsAreAccepted) {
    const std::string guid = "0123456789abcdef0123456789abcdef";
    const Changes score {{"cipher", guid + "ff"}, {"gameCheck", "f2cb93a0eb4ad64c9eb2dd2baefd24f0"}};
    const Changes quit = QUIT_NOTICE + Changes {{"gameCheck", "fa812f5a75030f0b423ec2a1df534120"}};
    // Only this call gets the guid as a field of its own; the next one has it just as the
    // beginning of the cipher.
    EXPECT_EQ(numberAt(client.call("getPetTrainingRewards", score + Changes {{"guid", guid}}), "Status/Code"), 0);
    EXPECT_EQ(numberAt(client.call("processHighScoreAndReward", score), "Status/Code"), 0);
    EXPECT_EQ(numberAt(client.call("getPetTrainingRewards", quit), "Status/Code"), 0);
}

TEST_F(Rules, SnacksAreBoughtEatenAndGone) {
    // Zeros in these fields buy nothing, but the answer still lists the snacks the player owns.
    const Changes onlyAsk {{"templateId", "0"}, {"saleId", "0"}, {"price", "0"}};
    const XmlNode owned = client.call("buyPetSnackPack", onlyAsk);
    // Each pair is a snack and the experience it gives beyond its listed value. Snack 3107 is
    // eaten twice, which uses it up.
    const std::pair<std::string, int> meals[] {{"3104", 0}, {"3102", 1}, {"3107", 2}, {"3107", 2}};
    for (const auto& [snack, enjoyment] : meals) {
        const int listed = numberAt(recordOf(owned, "SnackData", "TemplateId", snack), "AttrGains/Exp");
        EXPECT_EQ(numberAt(client.call("usePetSnack", {{"snackId", snack}}), "AttrGains/Exp"), listed + enjoyment);
    }
    // The extra points of the meals turn up in Power as well: 27 + 1 + 2 + 2 = 32.
    EXPECT_EQ(numberAt(petNamed(client, "Sir Toffee"), "Power"), 27 + 1 + 2 + 2);
    EXPECT_EQ(numberAt(client.call("usePetSnack", {{"snackId", "3107"}}), "Status/Code"), 6208);
    EXPECT_FALSE(client.call("usePetSnack").child("PetData"));
    const XmlNode left = client.call("getPetTrainingRewards", QUIT_NOTICE);
    // Four meals are gone and no more, so the two calls after them used up nothing.
    EXPECT_EQ(snackCount(left), snackCount(owned) - 4);
    EXPECT_FALSE(recordOf(left, "SnackData", "TemplateId", "3107"));

    // The catalogue hides a pack's sale id in its sale price.
    const XmlNode pack = recordOf(client.call("getCrownShopItems"), "Item", "Sku", "225472");
    const XmlNode bought = client.call(
        "buyPetSnackPack",
        {{"templateId", "225472"},
         {"saleId", textAt(pack, "SalePriceCrowns")},
         {"price", textAt(pack, "BasePriceCrowns")}});
    // The pack holds 7 snacks and costs 150 of 10'000 crowns, which also shows that the question
    // with zeros was free.
    EXPECT_EQ(snackCount(bought), snackCount(left) + 7);
    EXPECT_EQ(numberAt(bought, "Inventory/Crowns"), 9850);
}

TEST_F(Rules, ABoughtEggHasItsChosenNameAndHatches) {
    const XmlNode names = client.call("getPetNames");
    // The first word of this list is a pair of quotation marks, which stands for no word.
    EXPECT_EQ(split(percentDecode(textAt(names, "PetNamesA")), ",")[0], "\"\"");
    const std::string name = split(percentDecode(textAt(names, "PetNamesC")), ",")[2];

    // Index 0 picks that empty word and index 2 the third word of the last list, so the pet's
    // whole name is that third word.
    const Changes naming {{"charNameId", client.charNameId}, {"petNameIndices", "0,2"}};
    const XmlNode bought = client.call("buyCrownShopItem", client.offerOf("MW-PET-TEAPUP") + naming);
    // The test stops here without exactly one pet, since the checks below need it.
    ASSERT_EQ(bought.children("PetData").size(), 1);
    EXPECT_EQ(numberAt(bought, "PetData/HatchTime"), 180);
    EXPECT_EQ(bought.child("Inventory").children("Item").size(), 3);
    // One second before the hatch time of 180 both eggs are still at level 0, the bought one and
    // Captain Pickle. The next second brings both to level 1.
    waitSeconds(179);
    EXPECT_EQ(numberAt(petNamed(client, name), "PetLevel"), 0);
    EXPECT_EQ(numberAt(petNamed(client, "Captain Pickle"), "PetLevel"), 0);
    waitSeconds(1);
    EXPECT_EQ(numberAt(petNamed(client, name), "PetLevel"), 1);
    EXPECT_EQ(numberAt(petNamed(client, "Captain Pickle"), "PetLevel"), 1);
}

TEST_F(Rules, APurchaseIsBookedOnceAndPowerUpsAreUsedUp) {
    const Changes world = client.offerOf("MW-WORLD-ZE");
    EXPECT_TRUE(recordOf(client.call("buyCrownShopItem", world).child("Inventory"), "Item", "Sku", "MW-WORLD-ZE"));
    // The second purchase is refused, and the balance shows that the 900 crowns were paid once.
    EXPECT_EQ(numberAt(client.call("buyCrownShopItem", world), "Status/Code"), 6206);
    EXPECT_EQ(client.crowns(), 9100);

    const Changes shields = client.offerOf(SHIELD);
    client.call("buyCrownShopItem", shields + Changes {{"quantity", "7"}});
    EXPECT_EQ(numberAt(client.call("buyCrownShopItem", shields), "Status/Code"), 6206);
    // The refused purchase costs nothing: 7 shields at 50 crowns leave 8750.
    EXPECT_EQ(client.crowns(), 9100 - 7 * 50);

    // One request can report several uses, with the values joined by a bar: "a" becomes "a|a". The
    // four fields left out here hold for the whole request and stay single.
    standin::Request twoUses = client.request("consumeInventoryItem");
    for (auto& [field, value] : twoUses.form)
        if (field != "csid" && field != "minigameId" && field != "platform" && field != "udid") value += '|' + value;
    const XmlNode inventory = readXml(client.send(twoUses).body).child("Inventory");
    EXPECT_EQ(numberAt(recordOf(inventory, "Item", "Sku", SHIELD), "Quantity"), 8);
    EXPECT_EQ(inventory.children("Item").size(), 4);

    const std::string upgrade = "MW-POWERUP-PET-5-MAP-QA-001";
    order("item " + upgrade + " 1");
    // The order gave one upgrade, so the first use succeeds and the second finds none.
    for (const int code : {0, 6207})
        EXPECT_EQ(numberAt(client.call("consumeInventoryItem", {{"productId", upgrade}}), "Status/Code"), code);

    // One crown less than a shield costs: the purchase fails and the balance stays as it is.
    order("crowns 49");
    EXPECT_EQ(numberAt(client.call("buyCrownShopItem", shields), "Status/Code"), 6201);
    EXPECT_EQ(client.crowns(), 49);
}

TEST_F(Rules, ASecondLoginReplacesTheFirstAndATokenOutlivesALogout) {
    // The copy begins with the same data as the client, and each then keeps its own session.
    Client elsewhere = client;
    EXPECT_EQ(numberAt(elsewhere.logIn({{"username", "demo"}, {"password", "Biscuits"}}), "Status/Code"), 1001);
    EXPECT_EQ(numberAt(elsewhere.logIn({{"sessionToken", "demo|"}}), "Status/Code"), 1002);
    // Neither of the refused logins has ended the running session.
    EXPECT_EQ(numberAt(client.call("isSessionValid"), "Status/Code"), 0);

    const Changes token {{"sessionToken", textAt(login, "SessionToken")}};
    // The offer is fetched now, because the next login takes the session away from this client.
    const Changes offer = client.offerOf(SHIELD);
    elsewhere.logIn(token);
    // The replaced client gets the new session's CSID as its answer, and the unchanged balance
    // shows that nothing was bought.
    EXPECT_EQ(textAt(client.call("buyCrownShopItem", offer), "CSID"), elsewhere.csid);
    EXPECT_EQ(elsewhere.crowns(), 10'000);

    elsewhere.call("logoutMinigame");
    // After the logout the answer is plain text and not XML, so the test reads the raw body.
    EXPECT_TRUE(elsewhere.send(elsewhere.request("isSessionValid")).body.starts_with("FAIL="));
    EXPECT_EQ(numberAt(client.logIn(token), "Status/Code"), 0);
}

} // namespace
