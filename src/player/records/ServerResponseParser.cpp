/*
 * Turns an answer's XML tree into plain values and records by element name. The helpers in the
 * unnamed namespace read one child as text, number, flag, price or list, and the readers above the
 * public part combine them into one record each. The public functions look up elements in the root
 * and hand repeated ones to readEach() or a loop, which keeps the document's order. A few take raw
 * text instead of a tree. No state is kept between calls, but a pet's hatching end depends on the
 * clock, and getMessage() on a build setting.
 */
#include "player/records/ServerResponseParser.hpp"

#include "base/Numbers.hpp"
#include "base/ServerStringResponseParser.hpp"
#include "base/ShownText.hpp"
#include "base/Strings.hpp"
#include "settings/ProjectSettings.hpp"

#include <cmath>

namespace {

// Marks a number that the answer lacks. mergeSent() takes over only numbers above -1, so a value
// merged that way survives an answer without the element, whereas a 0 would overwrite it.
constexpr int NOT_SENT = -1;

// Tells an absent element from one that is there but empty, for which text() gives the same empty
// result.
bool has(const XmlNode& element, std::string_view name) {
    return static_cast<bool>(element.child(name));
}

std::string text(const XmlNode& element, std::string_view name) {
    return element.child(name).trimmedText();
}

std::string name(const XmlNode& element, std::string_view field) {
    return shownName(text(element, field));
}

std::string message(const XmlNode& element, std::string_view field) {
    return shownMessage(text(element, field));
}

/// An empty element, or one that is no number, reads as 0. The service's numbers wrap at 32 bits.
int integer(const XmlNode& element, std::string_view name, int whenAbsent = 0) {
    // The default is for an absent element only: with whenAbsent at -1, an empty element still
    // gives 0.
    const XmlNode& child = element.child(name);
    return child ? parseInt(child.trimmedText()) : whenAbsent;
}

// Only the number 1 counts, so 2, "true" and an empty element read as false.
bool isOn(const XmlNode& element, std::string_view name) {
    return integer(element, name) == 1;
}

// The match is exact, so "True" and "1" read as false. The service's flags come in two forms, and
// each getter has to pick isOn() or isTrue() to suit its element.
bool isTrue(const XmlNode& element, std::string_view name) {
    return text(element, name) == "true";
}

double price(const XmlNode& element, std::string_view name) {
    // The word "unavailable" is no number either.
    const double crowns = parseReal(text(element, name));
    // The test turns away infinity as well as NaN, so one marker stands for every price that
    // cannot be used. A price of 0 is finite and stays 0.
    return std::isfinite(crowns) ? crowns : CrownShopItemData::UNAVAILABLE;
}

std::vector<std::string> commaList(const XmlNode& element, std::string_view name) {
    const std::string list = text(element, name);
    // Without the check, an empty element would give a list with one empty entry instead of an
    // empty list.
    return list.empty() ? std::vector<std::string> {} : split(list, ",");
}

// Decoding comes before splitting, so commas that arrive encoded separate names too: "Ash%2CBo" is
// split into "Ash" and "Bo". Unlike in commaList(), an empty text still goes through split(), and
// only an absent element gives no names at all.
std::vector<std::string> petNames(const XmlNode& element, std::string_view field) {
    if (!has(element, field)) return {};
    std::vector<std::string> names = split(percentDecode(text(element, field)), ",");
    for (std::string& name : names) name = shownName(name);
    return names;
}

/// Reads every child of this name, in the document's order.
template <class Reader> auto readEach(const XmlNode& element, std::string_view name, Reader read) {
    // The entry type follows from what the reader returns, so a reader may give records, pairs or
    // texts. The decltype does not run the reader on the parent element.
    std::vector<decltype(read(element))> entries;
    for (const XmlNode* child : element.children(name)) entries.push_back(read(*child));
    return entries;
}

std::vector<std::string> names(const XmlNode& element, std::string_view field) {
    return readEach(element, field, [](const XmlNode& child) { return shownName(child.trimmedText()); });
}

/// The text between the first "=" and the next one.
std::string valueAfterEquals(std::string_view assignment) {
    // "score=42=7" gives "42", and a text without "=" gives an empty one. When no second "="
    // follows, find() returns npos and substr() takes all that is left.
    const std::size_t equals = assignment.find('=');
    if (equals == std::string_view::npos) return "";
    assignment.remove_prefix(equals + 1);
    return std::string(assignment.substr(0, assignment.find('=')));
}

/// The gain is taken from the first AttrGains element that has it.
int gain(const XmlNode& element, std::string_view name) {
    // Elements without the name are passed over, so the gains may be spread: with Strength in the
    // first AttrGains and Will in the second, both are found. Repeated gains are not added up, and
    // one that is there but empty ends the search with 0.
    for (const XmlNode* gains : element.children("AttrGains")) {
        if (has(*gains, name)) return integer(*gains, name);
    }
    return 0;
}

// Absent numbers are -1 here, so that a character with 0 energy differs from an answer that says
// nothing about energy. The school keeps the service's spelling.
CharacterData readCharacter(const XmlNode& element) {
    return {
        .charId = text(element, "CharId"),
        .charNameId = text(element, "CharNameId"),
        .name = name(element, "Name"),
        .energy = integer(element, "Energy", NOT_SENT),
        .maxEnergy = integer(element, "MaxEnergy", NOT_SENT),
        .school = text(element, "School"),
        .level = integer(element, "Level", NOT_SENT),
    };
}

// The level is passed in because getPetData() has already read and shifted it. The initializer
// leaves out both spellings of the school and both hatching fields, which the two calls after it
// fill in.
PetData readPet(const XmlNode& element, int level) {
    PetData pet {
        .petId = text(element, "PetId"),
        .petName = name(element, "PetName"),
        .displayName = name(element, "DisplayName"),
        .graphicsLoadPath = text(element, "ArtAsset"),
        .exp = integer(element, "Exp", NOT_SENT),
        .nextLevel = integer(element, "ExpNextLevel", NOT_SENT),
        .level = level,
        .strength = integer(element, "Strength", NOT_SENT),
        .maxStrength = integer(element, "MaxStr", NOT_SENT),
        .agility = integer(element, "Agility", NOT_SENT),
        .maxAgility = integer(element, "MaxAgi", NOT_SENT),
        .will = integer(element, "Will", NOT_SENT),
        .maxWill = integer(element, "MaxWil", NOT_SENT),
        .intellect = integer(element, "Intellect", NOT_SENT),
        .maxIntellect = integer(element, "MaxInt", NOT_SENT),
        .power = integer(element, "Power", NOT_SENT),
        .maxPower = integer(element, "MaxPow", NOT_SENT),
        .talentNames = names(element, "Talent"),
        .pawdashTalentNames = names(element, "PawdashTalent"),
        .eggName = name(element, "EggName"),
        .eggColor = integer(element, "EggColor", NOT_SENT),
        .pedigree = name(element, "Pedigree"),
        .canEquip = isTrue(element, "CanEquip"),
    };
    pet.setSchool(text(element, "PetClass"));
    // The element counts seconds. Multiplying by a double avoids an int overflow: 3000000 seconds
    // are 3000000000 milliseconds, more than an int holds, and startHatching() then clamps them.
    // An absent element passes -1, which leaves hatchTime at -1.
    pet.startHatching(has(element, "HatchTime") ? integer(element, "HatchTime") * 1000.0 : NOT_SENT);
    return pet;
}

GameInventoryItemData readOwnedItem(const XmlNode& element) {
    return {
        .sku = text(element, "Sku"),
        .type = text(element, "ItemType"),
        .name = name(element, "DisplayName"),
        .quantity = integer(element, "Quantity"),
        .assetPaths = commaList(element, "AssetPath"),
    };
}

// Reads elements of the same name as readProduct() does, but other fields. The price is a whole
// number from Price, and an absent one reads as 0, not as unavailable.
ItemData readPricedItem(const XmlNode& element) {
    return {
        .templateId = text(element, "TemplateId"),
        .saleId = text(element, "SaleId"),
        .price = integer(element, "Price"),
        .name = name(element, "Name"),
        .description = message(element, "Desc"),
    };
}

// Both prices come from elements in crowns, which is why the currency is fixed. DetailDescription
// is decoded before shownMessage(), which would otherwise get the percent escapes instead of the
// characters they stand for.
CrownShopItemData readProduct(const XmlNode& element) {
    CrownShopItemData product {
        .productId = text(element, "ProductId"),
        .saleId = text(element, "SaleId"),
        .sku = text(element, "Sku"),
        .basePrice = price(element, "BasePriceCrowns"),
        .salePrice = price(element, "SalePriceCrowns"),
        .description = message(element, "Desc"),
        .detailDescription = shownMessage(percentDecode(text(element, "DetailDescription"))),
        .detailImagePath = text(element, "DetailImagePath"),
        .detailImageHighResPath = text(element, "DetailImageHiResPath"),
        .salesType = text(element, "SalesType"),
        .bannerType = text(element, "BannerType"),
        .itemArtPath = text(element, "ItemArtPath"),
        .itemHighResArtPath = text(element, "ItemArtHiResPath"),
        .school = name(element, "School"),
        .pedigree = name(element, "Pedigree"),
        .isFeatured = isTrue(element, "IsFeatured"),
        .iTunesProductId = text(element, "ITunesProductId"),
        .currencyType = "CROWNS",
        .featuredOrder = integer(element, "FeaturedOrder"),
        .salesTypeOrder = integer(element, "SalesTypeOrder"),
        .maxQuantity = integer(element, "MaxQuantity"),
        .minimumReleaseVersion = text(element, "MinimumReleaseVersion"),
    };
    product.setCatalogueName(name(element, "Name"));
    return product;
}

// The school is put in lower case, like PetData::petClass, so the two can be compared directly. An
// absent quantity is -1, which keeps it apart from a stock of 0. In readOwnedItem() both read as
// 0.
SnackData readSnack(const XmlNode& element) {
    return {
        .school = lowerCase(text(element, "School")),
        .templateId = text(element, "TemplateId"),
        .name = name(element, "Name"),
        .attributeGains = ServerResponseParser::getAttributeGain(element),
        .quantity = integer(element, "Qty", NOT_SENT),
    };
}

} // namespace

namespace ServerResponseParser {

bool checkAuthenticationFail(std::string_view text) {
    return text.find("FAIL=") != std::string_view::npos;
}

// "FAIL=Locked" gives the text "Locked" to shownMessage(). Ask checkAuthenticationFail() first,
// because other texts with a "=" give a message here too.
std::string getAuthenticationFailMessage(std::string_view text) {
    return shownMessage(valueAfterEquals(text));
}

// integer() would not do here, since it reads an empty Code as 0, while this gives -1 for an empty
// and an absent one alike. An absent Status ends in the same empty text.
int getCode(const XmlNode& answer) {
    const std::string code = text(answer.child("Status"), "Code");
    return code.empty() ? NOT_SENT : parseInt(code);
}

// The setting chooses the element. Msg has no fallback and may come out empty, while an empty
// Content is replaced by a fixed sentence, so that the player has something to read.
std::string getMessage(const XmlNode& answer) {
    const XmlNode& status = answer.child("Status");
    if (ProjectSettings::getInstance().build.displayErrorMessages) return message(status, "Msg");
    const std::string content = message(status, "Content");
    return content.empty() ? "An error has occurred." : content;
}

std::string getMessage(const XmlNode* answer) {
    return answer ? getMessage(*answer) : "";
}

std::string getClientSessionId(const XmlNode& answer) {
    return text(answer, "CSID");
}

std::string getSessionId(const XmlNode& answer) {
    return text(answer, "SessionId");
}

std::string getSessionToken(const XmlNode& answer) {
    return text(answer, "SessionToken");
}

bool getIsSubscriber(const XmlNode& answer) {
    return isOn(answer, "IsSubscriber");
}

std::string getCurrentGameId(const XmlNode& answer) {
    return text(answer, "CurrentGameId");
}

std::string getMinimumVersion(const XmlNode& answer) {
    return text(answer, "MinimumVersion");
}

std::string getLastCharId(const XmlNode& answer) {
    return text(answer, "LastCharId");
}

std::string getLastPetId(const XmlNode& answer) {
    return text(answer, "LastPetId");
}

std::string getEquippedPetId(const XmlNode& answer) {
    return text(answer, "EquippedPetId");
}

bool hasCharacterUpdate(const XmlNode& answer) {
    return has(answer, "CharacterData");
}

bool hasPetUpdate(const XmlNode& answer) {
    return has(answer, "PetData");
}

bool hasInventoryUpdate(const XmlNode& answer) {
    return has(answer, "Inventory");
}

// Asks for the element and not for its value, because getCrownsBalance() gives 0 both for a
// balance of 0 and for an absent one.
bool hasCrownsBalanceUpdate(const XmlNode& answer) {
    return has(answer.child("Inventory"), "Crowns");
}

bool hasMapScores(const XmlNode& answer) {
    return has(answer, "MapScores");
}

bool hasHighScore(const XmlNode& answer) {
    return isTrue(answer, "HasHighScore");
}

std::vector<std::string> getMapsCompleted(const XmlNode& answer) {
    return commaList(answer, "MapsCompleted");
}

std::vector<MapScoreData> getMapScores(const XmlNode& element) {
    const auto isAssignment = [](const std::string& piece) { return piece.find('=') != std::string::npos; };
    std::vector<MapScoreData> scores;
    // An entry reads "id=MAP-QA-001|score=4200".
    for (const std::string& entry : commaList(element, "MapScores")) {
        const std::vector<std::string> pieces = split(entry, "|");
        // The pieces count by position, as their keys are not compared: in the entry above, the
        // first gives the map "MAP-QA-001" and the second the score 4200. Further pieces are
        // ignored. The size is tested first, because pieces[1] must exist before it is read.
        if (pieces.size() < 2 || !isAssignment(pieces[0]) || !isAssignment(pieces[1])) continue;
        scores.push_back({.name = valueAfterEquals(pieces[0]), .score = parseInt(valueAfterEquals(pieces[1]))});
    }
    return scores;
}

std::vector<CharacterData> getCharacterData(const XmlNode& answer) {
    return readEach(answer, "CharacterData", readCharacter);
}

std::vector<PetData> getPetData(const XmlNode& answer) {
    std::vector<PetData> pets;
    for (const XmlNode* element : answer.children("PetData")) {
        // The service counts levels from 1, and gives an egg 0.
        const int serviceLevel = integer(*element, "PetLevel");
        // Level 1 becomes 0, which is "Baby", and 6 becomes 5, which is "Mega". An absent level
        // reads as 0 and so makes an egg. A negative one has to be dropped here, since isEgg()
        // would take it for an egg after the shift.
        if (serviceLevel >= 0) pets.push_back(readPet(*element, serviceLevel - 1));
    }
    return pets;
}

// The items of all Inventory elements go into one list, and entries with the same sku are not
// merged. getCrownsBalance(), in contrast, looks only at the first Inventory.
std::vector<GameInventoryItemData> getAccountInventory(const XmlNode& answer) {
    std::vector<GameInventoryItemData> items;
    for (const XmlNode* inventory : answer.children("Inventory")) {
        for (const XmlNode* item : inventory->children("Item")) items.push_back(readOwnedItem(*item));
    }
    return items;
}

int getCrownsBalance(const XmlNode& answer) {
    return integer(answer.child("Inventory"), "Crowns");
}

std::vector<ItemData> getCrownShopItems(const XmlNode& answer) {
    return readEach(answer, "Item", readPricedItem);
}

std::vector<CrownShopItemData> getCrownShopInventory(const XmlNode& answer) {
    return readEach(answer, "Item", readProduct);
}

std::vector<SnackData> getSnackData(const XmlNode& answer) {
    return readEach(answer, "SnackData", readSnack);
}

// Each gain is searched for by itself among the AttrGains children, and one that is not found is
// 0. readSnack() calls this with its own element, so a change here also alters every snack.
AttributeGainData getAttributeGain(const XmlNode& element) {
    return {
        .strength = gain(element, "Strength"),
        .agility = gain(element, "Agility"),
        .will = gain(element, "Will"),
        .intellect = gain(element, "Intellect"),
        .power = gain(element, "Power"),
        .experience = gain(element, "Exp"),
    };
}

std::vector<RewardPrizeData> getHighScoreRewards(const XmlNode& answer) {
    return readEach(answer, "Reward", [](const XmlNode& reward) {
        return RewardPrizeData {.name = name(reward, "Name"), .quantity = integer(reward, "Quantity")};
    });
}

std::vector<std::string> getPetNamesA(const XmlNode& answer) {
    return petNames(answer, "PetNamesA");
}

std::vector<std::string> getPetNamesC(const XmlNode& answer) {
    return petNames(answer, "PetNamesC");
}

// A list of pairs keeps the document's order and repeated names, which a map would not. Both parts
// are trimmed but do not pass through shownMessage().
std::vector<std::pair<std::string, std::string>> getSystemMessages(const XmlNode& answer) {
    return readEach(answer, "Content", [](const XmlNode& content) {
        return std::pair(text(content, "Name"), text(content, "Value"));
    });
}

std::map<std::string, std::string> getHighScoreData(std::string_view text) {
    return ServerStringResponseParser::getNameValuePairs(text);
}

// This getter and the availability getters below go through isOn(), so a feature whose element is
// absent counts as off.
bool getRewardCodesAvailable(const XmlNode& answer) {
    return isOn(answer, "RewardCodesAvailable");
}

bool getGameServerAvailable(const XmlNode& answer) {
    return isOn(answer, "GameServerAPIAvailable");
}

bool getPetTrainingAvailable(const XmlNode& answer) {
    return isOn(answer, "PetTrainingAvailable");
}

bool getWebCrownShopAvailable(const XmlNode& answer) {
    return isOn(answer, "WebCrownShopAvailable");
}

bool getGamePurchasingAvailable(const XmlNode& answer) {
    return isOn(answer, "GamePurchasingAvailable");
}

bool getITunesCrownShopAvailable(const XmlNode& answer) {
    return isOn(answer, "ITunesCrownShopAvailable");
}

bool getCrownsShopAvailable(const XmlNode& answer) {
    return isOn(answer, "CrownsShopAvailable");
}

// Differs from isOn() in two ways: an absent element counts as 1, and every number but 0 is true,
// so 2 gives true. An element that is there but empty reads as 0 and gives false.
bool getCrownShopBuyConfirm(const XmlNode& answer) {
    return integer(answer, "CrownShopBuyConfirm", 1) != 0;
}

std::string getSnackArtPath(const XmlNode& answer) {
    return text(answer, "PetSnackArtPath");
}

// The addresses are trimmed but not decoded, because percent escapes belong to an address.
std::string getDownloadURL(const XmlNode& answer) {
    return text(answer, "DownloadUrl");
}

std::string getRegistrationURL(const XmlNode& answer) {
    return text(answer, "RegistrationUrl");
}

std::string getPurchaseCrownsURL(const XmlNode& answer) {
    return text(answer, "PurchaseCrownsUrl");
}

std::string getMobileRegistrationURL(const XmlNode& answer) {
    return text(answer, "MobileRegistrationUrl");
}

// Gives the joined text unsplit, whereas readOwnedItem() splits an element of the same name.
std::string getAssetPath(const XmlNode& answer) {
    return text(answer, "AssetPath");
}

// The definitions arrive percent-encoded as the element's text, so they are not part of the
// answer's own tree. The decoded result still has to be parsed.
std::string getButtonDef(const XmlNode& answer) {
    return percentDecode(text(answer, "ButtonDef"));
}

} // namespace ServerResponseParser
