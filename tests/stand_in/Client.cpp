#include "Client.hpp"

#include "base/Numbers.hpp"
#include "base/Strings.hpp"

namespace {

const std::string SCORE_FIELDS = "charId petId score hash cipher gameCheck versionNumber gameTime wave playResult ";
const std::string DEVICE_FIELDS = "csid platform udid";

// Field names are separated by spaces and looked up by the name of the call. A call without an
// entry makes request throw, because it uses at().
const std::map<std::string, std::string> FIELDS_OF_CALLS {
    {"getSystemInfo", ""},
    {"loginMinigame", "platform udid"},
    {"isSessionValid", "csid"},
    {"logoutMinigame", "csid"},
    {"logMessage", "msgType param csid"},
    {"mapsCompleted", "gameLevels"},
    {"getPetList", "charId csid"},
    {"updateCharacterData", "acctOnly"},
    {"startMinigame", "charId petId mapId " + DEVICE_FIELDS},
    {"getPetTrainingRewards", SCORE_FIELDS + "mapId isComplete guid gameName " + DEVICE_FIELDS},
    {"processHighScoreAndReward", SCORE_FIELDS + "gameLevel currentGameId " + DEVICE_FIELDS},
    {"consumeInventoryItem",
     "productId charId petId energyBalance mapId petExp petUpgradeLevel wave score quantity foodRemaining silver "
     "guardianType guardianLevel thistlewickPctFull "
         + DEVICE_FIELDS},
    {"usePetSnack", "charId petId snackId " + DEVICE_FIELDS},
    {"getCrownsItemPrices", "itemList csid"},
    {"getCrownShopItems", "charId storeId csid"},
    {"getPetNames", ""},
    {"buyEnergyElixir", "charId csid platform"},
    {"buyPetSnackPack", "charId csid platform"},
    {"buyCrownShopItem", "charId quantity csid platform"},
};

/// Any other field is sent as "0".
const std::map<std::string, std::string> USUAL_VALUES {
    {"minigameId", "Munchwall"},
    {"gameName", "Munchwall"},
    {"platform", "Linux_test_app"},
    {"udid", ""},
    {"mapId", "MAP-QA-001"},
    {"gameLevel", "MAP-QA-001"},
    {"gameLevels", ""},
    {"score", "1500"},
    {"gameTime", "61234"},
    {"playResult", "GOLD"},
    {"isComplete", "1"},
    {"versionNumber", "4"},
    {"acctOnly", "1"},
    {"quantity", "1"},
    {"productId", SHIELD},
    {"itemList", "225110,240089,225472"},
    {"storeId", "SAT_MW_CROWNSHOP"},
};

} // namespace

// The right side wins, also when it holds a field without a value, so a later change can remove an
// earlier one.
Changes operator+(Changes one, const Changes& other) {
    for (const auto& [name, value] : other) one[name] = value;
    return one;
}

// The walk goes on through missing elements, so a gap anywhere in the path ends as "(absent)".
// That keeps a missing element apart from one with empty text.
std::string textAt(const XmlNode& root, std::string_view path) {
    const XmlNode* node = &root;
    for (const std::string& name : split(path, "/")) node = &node->child(name);
    return *node ? node->text() : "(absent)";
}

int numberAt(const XmlNode& root, std::string_view path) {
    const std::string text = textAt(root, path);
    EXPECT_NE(text, "(absent)") << path << " in " << root.toText();
    return parseInt(text);
}

// If nothing matches, the empty element makes a following textAt return "(absent)" instead of
// failing here.
XmlNode recordOf(const XmlNode& parent, std::string_view name, std::string_view field, std::string_view value) {
    for (const XmlNode* const record : parent.children(name))
        if (textAt(*record, field) == value) return *record;
    return {};
}

standin::Request Client::request(const std::string& name, const Changes& changes) {
    const std::string guid = md5(std::to_string(++_scoreCount));
    std::map<std::string, std::string> values = USUAL_VALUES;
    values.insert({{"csid", csid}, {"charId", charId}, {"petId", petId}, {"guid", guid}, {"cipher", guid + "rest"}});
    // Changes go in before the gameCheck is computed, so a changed score still gets a fitting one.
    for (const auto& [field, value] : changes)
        if (value) values[field] = *value;
    const std::string& map = values[name == "processHighScoreAndReward" ? "gameLevel" : "mapId"];
    // For the usual values this hashes "Munchwall", "1500", the guid, "61234" and "MAP-QA-001" in
    // a row. emplace keeps a gameCheck that the test set itself, which is how a wrong one can be
    // sent.
    values.emplace("gameCheck", md5("Munchwall" + values["score"] + values["guid"] + values["gameTime"] + map));

    Changes form;
    // A call with an empty list leaves "minigameId " here, and trim removes the space at its end.
    for (const std::string& field : split(trim("minigameId " + FIELDS_OF_CALLS.at(name)), " "))
        form[field] = values.contains(field) ? values[field] : "0";
    standin::Request request {.url = CALLS + name, .post = true, .headers = {{"cookie", "JSESSIONID=" + sessionId}}};
    // Adding the changes again brings in fields outside the call's list, such as username, and
    // drops those without a value.
    for (const auto& [field, value] : form + changes)
        if (value) request.form.emplace_back(field, *value);
    return request;
}

// Throws XmlError if the body is not well-formed, so tests that expect spoiled or bare answers use
// send instead.
XmlNode Client::call(const std::string& name, const Changes& changes) {
    return readXml(send(request(name, changes)).body);
}

XmlNode Client::logIn(const Changes& credentials) {
    const XmlNode answer = call("loginMinigame", credentials);
    sessionId = textAt(answer, "SessionId");
    csid = textAt(answer, "CSID");
    charId = textAt(answer, "LastCharId");
    // Needs the charId from the line above to find the right record in the same answer.
    charNameId = textAt(recordOf(answer, "CharacterData", "CharId", charId), "CharNameId");
    petId = textAt(answer, "LastPetId");
    return answer;
}

Changes Client::offerOf(const std::string& sku) {
    const XmlNode item = recordOf(call("getCrownShopItems"), "Item", "Sku", sku);
    return {
        {"productId", textAt(item, "ProductId")},
        {"saleId", textAt(item, "SaleId")},
        {"price", textAt(item, "SalePriceCrowns")},
    };
}

Changes Client::quickOfferOf(const std::string& templateId) {
    const XmlNode item = recordOf(call("getCrownsItemPrices"), "Item", "TemplateId", templateId);
    return {{"templateId", templateId}, {"saleId", textAt(item, "SaleId")}, {"price", textAt(item, "Price")}};
}

int Client::crowns() {
    return numberAt(call("updateCharacterData"), "Inventory/Crowns");
}

StandInTest::StandInTest() {
    restart();
    login = client.logIn();
}

StandInTest::~StandInTest() {
    EXPECT_EQ(standIn->takeComplaints(), std::vector<std::string>());
}

void StandInTest::restart() {
    standIn.emplace(
        clock, random, standin::StandIn::Options {.home = home.path(), .passwordCost = standin::PasswordCost::Minimal});
}

void StandInTest::order(std::string_view line) {
    standIn->order(split(line, " "));
}
