#include "player/records/ServerResponseParser.hpp"

#include "base/Files.hpp"
#include "player/PlayerTest.hpp"
#include "settings/ProjectSettings.hpp"

#include <limits>

namespace {

using namespace ServerResponseParser;
using Texts = std::vector<std::string>;

struct ServerResponseParserTest : PlayerTest {
    static XmlNode answer(const std::string& elements) { return readXml("<Response>" + elements + "</Response>"); }
    static std::vector<PetData> pet(const std::string& fields) {
        return getPetData(answer("<PetData>" + fields + "</PetData>"));
    }

    const XmlNode account = readXml(Files::read(SAMPLE_ANSWER).value());
};

TEST_F(ServerResponseParserTest, ReadsAnAccount) {
    EXPECT_EQ(getSessionToken(account), "ann|t1");
    EXPECT_TRUE(getIsSubscriber(account));
    EXPECT_EQ(getCrownsBalance(account), 15);
    EXPECT_EQ(getMapsCompleted(account), (Texts {"m1", "", "m2"}));
    EXPECT_EQ(getMapScores(account), (std::vector<MapScoreData> {{"m1", 500}, {"m3", 7}}));
    EXPECT_EQ(getCharacterData(account), (std::vector<CharacterData> {{"7", "70", "Ann", 12, 40, "Ice", 9}}));
    EXPECT_EQ(
        getAccountInventory(account),
        (std::vector<GameInventoryItemData> {{"BOMB", "USE", "Bomb", 3, {"/a", "/b"}}, {.sku = "MAP"}}));

    const PetData rex {
        .petId = "p1",
        .petName = "Rex",
        .displayName = "Dragon",
        .petClass = "fire",
        .capitalizedPetClass = "Fire",
        .graphicsLoadPath = "/pets/drake.v2.svgz",
        .exp = 1,
        .nextLevel = 2,
        .level = 4,
        .strength = 3,
        .maxStrength = 4,
        .agility = 5,
        .maxAgility = 6,
        .will = 7,
        .maxWill = 8,
        .intellect = 9,
        .maxIntellect = 10,
        .power = 11,
        .maxPower = 12,
        .talentNames = {"Bite", "Roar"},
        .pawdashTalentNames = {"Dash"},
        .eggName = "Hot Egg",
        .eggColor = 13,
        .pedigree = "14",
        .hatchTime = 300'000,
        .endHatchTime = clock->wallTime() + 301'001,
        .canEquip = true};
    EXPECT_EQ(getPetData(account), std::vector {rex});
    EXPECT_EQ(rex.creatureType(), "drake");
    EXPECT_EQ(rex.petLevelText(), "Epic");
}

TEST_F(ServerResponseParserTest, ReadsWhatShopsAndRewardsNeed) {
    const CrownShopItemData product = getCrownShopInventory(account).at(0);
    EXPECT_EQ(product.name, "Moon Guardian Pack");
    EXPECT_EQ(product.nameWithWhiteSpace, "Moon\nGuardian Pack");
    EXPECT_EQ(product.basePrice, 12.5);
    EXPECT_EQ(product.salePrice, -1);
    EXPECT_EQ(product.detailDescription, "<b>a+bé");
    EXPECT_EQ(product.itemHighResArtPath, "/big");
    EXPECT_FALSE(product.isFeatured);
    EXPECT_EQ(getCrownShopItems(account).at(0).price, 120);

    const SnackData snack = getSnackData(account).at(0);
    EXPECT_EQ(snack.school, "life");
    EXPECT_EQ(snack.attributeGains, (AttributeGainData {.will = 2, .experience = 10}));
    EXPECT_EQ(snack.quantity, -1);
    EXPECT_EQ(getHighScoreRewards(account).at(0).quantity, 50);
    EXPECT_EQ(getPetNamesA(account), (Texts {"Sir", "Lady", "Old"}));
    EXPECT_EQ(getPetNamesC(account), Texts {""});
    EXPECT_EQ(getPetNamesC(answer("")), Texts {});
    EXPECT_EQ(getSystemMessages(account), (std::vector {std::pair<std::string, std::string>("greeting", "Hello")}));
}

TEST_F(ServerResponseParserTest, TellsAbsentFromEmptyAndSurvivesWildNumbers) {
    const std::pair<std::string, int> energies[] {
        {"", -1},
        {"<Energy/>", 0},
        {"<Energy>NaN</Energy>", 0},
        {"<Energy>1e99</Energy>", 0},
        {"<Energy>-2.9</Energy>", -2},
        {"<Energy>4294967297</Energy>", 1},
    };
    for (const auto& [element, energy] : energies) {
        EXPECT_EQ(getCharacterData(answer("<CharacterData>" + element + "</CharacterData>")).at(0).energy, energy)
            << element;
    }
    const std::pair<std::string, bool> confirmations[] {{"", false}, {"0", false}, {"true", false}, {"2", true}};
    for (const auto& [text, confirms] : confirmations) {
        EXPECT_EQ(getCrownShopBuyConfirm(answer("<CrownShopBuyConfirm>" + text + "</CrownShopBuyConfirm>")), confirms);
    }
    EXPECT_TRUE(getCrownShopBuyConfirm(answer("")));

    const auto product = getCrownShopInventory(answer("<Item><SalePriceCrowns>NaN</SalePriceCrowns></Item>")).at(0);
    EXPECT_EQ(product.basePrice, 0);
    EXPECT_EQ(product.salePrice, CrownShopItemData::UNAVAILABLE);
    EXPECT_FALSE(hasCrownsBalanceUpdate(answer("<Inventory/>")));

    EXPECT_TRUE(pet("<PetLevel>0</PetLevel>").at(0).isEgg());
    EXPECT_TRUE(pet("<PetLevel>-2147483648</PetLevel>").empty());
    EXPECT_EQ(pet("<PetLevel>8</PetLevel>").at(0).petLevel(), 5);
    EXPECT_EQ(pet("<PetLevel>8</PetLevel>").at(0).petLevelText(), "");
    EXPECT_EQ(pet("").at(0).hatchTime, -1);
    EXPECT_EQ(pet("<HatchTime>3000000</HatchTime>").at(0).hatchTime, std::numeric_limits<int>::max());
}

TEST_F(ServerResponseParserTest, TextsForPlayersAreCleanAndShort) {
    const std::string LONG = "\u202E" + std::string(5000, 'x'), NAME = std::string(48, 'x') + "...",
                      MESSAGE = std::string(2000, 'x') + "...";
    const auto field = [&](const std::string& name) { return "<" + name + ">" + LONG + "</" + name + ">"; };

    EXPECT_EQ(getCharacterData(answer("<CharacterData>" + field("Name") + "</CharacterData>")).at(0).name, NAME);
    const PetData rex =
        pet(field("PetName") + field("DisplayName") + field("Talent") + field("PawdashTalent") + field("EggName"))
            .at(0);
    for (const std::string& name :
         {rex.petName, rex.displayName, rex.talentNames.at(0), rex.pawdashTalentNames.at(0), rex.eggName})
        EXPECT_EQ(name, NAME);

    const std::string item = "<Item>" + field("Name") + field("DisplayName") + field("DetailDescription") + "</Item>";
    const CrownShopItemData product = getCrownShopInventory(answer(item)).at(0);
    EXPECT_EQ(product.name, NAME);
    EXPECT_EQ(product.nameWithWhiteSpace, NAME);
    EXPECT_EQ(product.detailDescription, MESSAGE);
    EXPECT_EQ(getAccountInventory(answer("<Inventory>" + item + "</Inventory>")).at(0).name, NAME);
    EXPECT_EQ(getSnackData(answer("<SnackData>" + field("Name") + "</SnackData>")).at(0).name, NAME);
    EXPECT_EQ(getHighScoreRewards(answer("<Reward>" + field("Name") + "</Reward>")).at(0).name, NAME);
    EXPECT_EQ(getPetNamesA(answer("<PetNamesA>%u202E,Sir</PetNamesA>")), (Texts {"", "Sir"}));
    EXPECT_EQ(getMessage(answer("<Status>" + field("Content") + "</Status>")), MESSAGE);
    EXPECT_EQ(getAuthenticationFailMessage("FAIL=" + LONG), MESSAGE);
}

TEST_F(ServerResponseParserTest, ReadsTheStatusAndRefusals) {
    EXPECT_EQ(getCode(answer("<Status><Code>6207</Code></Status>")), 6207);
    EXPECT_EQ(getCode(answer("<Status><Code>oops</Code></Status>")), 0);
    EXPECT_EQ(getCode(answer("<Status><Code/></Status>")), -1);
    EXPECT_EQ(getCode(readXml("FAIL=Gone")), -1);
    EXPECT_EQ(getMessage(account), "All is well.");
    EXPECT_EQ(getMessage(answer("<Status><Msg>technical</Msg></Status>")), "An error has occurred.");
    EXPECT_EQ(getMessage(nullptr), "");

    EXPECT_TRUE(checkAuthenticationFail("<a>FAIL=</a>"));
    EXPECT_FALSE(checkAuthenticationFail("FAIL"));
    EXPECT_EQ(getAuthenticationFailMessage("FAIL=Gone=away"), "Gone");
    EXPECT_EQ(getAuthenticationFailMessage("FAIL="), "");
}

TEST(ServerResponseParser, GivesDevelopersTheTechnicalMessage) {
    ProjectSettings::setSwitches({.displayErrorMessages = true});
    EXPECT_EQ(getMessage(readXml(Files::read(SAMPLE_ANSWER).value())), "fine");
}

} // namespace
