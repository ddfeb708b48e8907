/*
 * Turns a few constant characters, pets and snacks into the XML of the account answers. The
 * helpers write one fragment each, and the MockData functions join these under the root of their
 * call. Where an answer needs a pet in another state, it changes a local copy, so the constants
 * stay the same for the next call. The figures of some answers follow on from each other: training
 * starts from the stats that petStats() computes, and feeding a snack starts from the result of
 * training.
 */
#include "service/samples/MockData.hpp"
#include "service/samples/SampleXml.hpp"
#include "settings/ItemCodes.hpp"

#include <string>
#include <string_view>
#include <vector>

// The samples that describe the account: its characters, pets, snacks and items.

using namespace SampleXml;

namespace {

// The ids are text because they are too long for a double. Those of the two characters below
// differ by one, while doubles of that size are 32 apart, so both would turn into the same number.
struct Character {
    std::string_view id;
    std::string_view nameId;
    std::string_view name;
    std::string_view school;
    int level;
    int energy;
    int maxEnergy;
};

// The values stand in the order of the struct's members: level 24, with 38 of 64 energy. Login
// names this character as the last one played.
constexpr Character HAZEL {"191965934121493239", "4457011", "Hazel Emberpot", "Fire", 24, 38, 64};
constexpr Character CORIN {"191965934121493240", "4457012", "Corin Frostwhisk", "Ice", 7, 12, 47};
// The balance is the same in each answer here that states one, so a sample purchase does not lower
// it.
constexpr int CROWNS = 12'500;

// Pets are written with designated initialisers, which must keep the order of these members.
// Members left out take the defaults.
struct Pet {
    std::string_view id;
    std::string_view name;
    std::string_view species;
    std::string_view school;
    /// As the service counts it, with 0 for an egg.
    int level;
    std::string_view artAsset {};
    // A negative time lies in the past: the default of -18000 is a pet that hatched five hours
    // ago.
    int hatchTime = -5 * 60 * 60; // Seconds from now.
    bool canEquip = true;
    /// The number of talents of each kind.
    int talents = 0;
    // With false the MapScores field is left out. With true and no scores it is sent with an empty
    // value, which is a different case for the reader.
    bool hasMapScores = true;
    std::string_view mapScores {};
};

// Two pets share this id but differ in name, school and level, so an id alone does not identify a
// pet in these answers.
constexpr std::string_view TWIN_ID = "96545918011872001";
// No pet in these samples has this id. It is sent as the equipped pet, so looking that pet up in
// the list finds nothing.
constexpr std::string_view UNLISTED_PET_ID = "96545918011872099";
// Only the pet list gives the twins this picture. At login their artAsset is empty.
constexpr std::string_view TWIN_ART = "https://localhost/file/pets/snortlet.svgz";

constexpr Pet PIP {.id = TWIN_ID, .name = "Little Pip", .species = "Snortlet", .school = "Balance", .level = 1};
constexpr Pet POPPY {
    .id = TWIN_ID, .name = "Lady Poppy", .species = "Snortlet", .school = "Myth", .level = 2, .canEquip = false};
// This is the pet that the training and snack answers continue with. Its five talents use up both
// talent tables.
constexpr Pet GINGER {
    .id = "96545918011872003",
    .name = "Sir Ginger",
    .species = "Green Dragon",
    .school = "Fire",
    .level = 4,
    .artAsset = "greenDragon.svgz",
    .talents = 5,
    .mapScores = "id=MAP-QA-001|score=9200,id=MAP-QA-002|score=8150,id=MAP-QA-003|score=7400,"
                 "id=MAP-QA-004|score=5100,id=MAP-VO-001|score=2600",
};
constexpr Pet SORBET {
    .id = "96545918011872004",
    .name = "Baron Sorbet",
    .species = "Evil Snowman",
    .school = "Ice",
    .level = 2,
    .artAsset = "evilSnowman.svgz",
    .talents = 1,
    .mapScores = "id=MAP-QA-001|score=6300,id=MAP-QA-002|score=4100",
};
constexpr Pet FIZZ {
    .id = "96545918011872005",
    .name = "Captain Fizz",
    .species = "Lightning Bat",
    .school = "Storm",
    .level = 1,
    .artAsset = "batLightning.svgz",
};
// Level 0 marks an egg, and it hatches 300 seconds from now. It is not among the pets at login; it
// comes with the pet list and with a purchase in the shop.
constexpr Pet EGG {
    .id = "96545918011872006",
    .name = "Lucky Clover",
    .species = "Leprechaun",
    .school = "Life",
    .level = 0,
    .artAsset = "https://localhost/file/pets/leprechaun.svgz",
    .hatchTime = 300,
    .hasMapScores = false,
};

// petData() reads this table and the next with the same index and no check, so both need at least
// as many entries as the largest talents count, which is 5. One name occurs twice in the second
// table, so a pet with four or more talents has a repeated one.
constexpr std::string_view TALENTS[] {"Hot Breath", "Thick Skin", "Quick Bite", "Keen Nose", "Iron Belly"};
constexpr std::string_view PAWDASH_TALENTS[] {"Head Start", "Banana Peel", "Second Wind", "Banana Peel", "Big Leap"};

// The gains are ready-made XML fields, one for each stat that the snack raises.
struct Snack {
    std::string_view school;
    int templateId;
    std::string_view name;
    int quantity;
    std::string gains;
};

// Returns the bare fields without an element around them, so that callers can add more, as
// getCharList() does with the crowns.
std::string characterFields(const Character& character) {
    return join({
        field("CharId", character.id),
        field("CharNameId", character.nameId),
        field("Name", character.name),
        field("Energy", character.energy),
        field("MaxEnergy", character.maxEnergy),
        field("School", character.school),
        field("Level", character.level),
    });
}

std::string hazelsIds() {
    return join({field("CharId", HAZEL.id), field("CharNameId", HAZEL.nameId)});
}

// The stats grow in step with the level while the maxima stay fixed. Level 4 gives Exp 80 of 625,
// Strength 124, Will 88 and Power 140; level 0 gives zeros and 125 for the next level. Up to level
// 7 each stat stays below its maximum, but at level 8 Power would be 280 of 260. The answers for
// training and snacks have figures written out by hand that build on level 4, so they need
// changing along with these factors.
std::string petStats(int level) {
    return join({
        field("Exp", 20 * level),
        field("ExpNextLevel", 125 * (level + 1)),
        field("PetLevel", level),
        field("Strength", 31 * level),
        field("MaxStr", 250),
        field("Agility", 27 * level),
        field("MaxAgi", 230),
        field("Will", 22 * level),
        field("MaxWil", 210),
        field("Intellect", 18 * level),
        field("MaxInt", 200),
        field("Power", 35 * level),
        field("MaxPow", 260),
    });
}

std::string petData(const Pet& pet) {
    std::string talents;
    // The two kinds of talent alternate, so a reader meets Talent, PawdashTalent, Talent and so
    // on, and has to gather each kind by name.
    for (int i = 0; i < pet.talents; ++i)
        talents += join({field("Talent", TALENTS[i]), field("PawdashTalent", PAWDASH_TALENTS[i])});
    const std::string identity = join({
        field("PetId", pet.id),
        field("PetName", pet.name),
        field("DisplayName", pet.species),
        field("PetClass", pet.school),
    });
    // The egg's fields are sent for hatched pets too. The colour follows the level: 1 for the egg,
    // 5 for a pet of level 4.
    const std::string egg = join({
        field("EggName", std::string(pet.school) + " Egg"),
        field("EggColor", 1 + pet.level),
        field("Pedigree", "42"),
        field("HatchTime", pet.hatchTime),
    });
    const std::string rest = join({
        field("CanEquip", pet.canEquip ? "true" : "false"),
        optionalField("ArtAsset", pet.artAsset),
        pet.hasMapScores ? field("MapScores", pet.mapScores) : "",
    });
    return record("PetData", {identity, petStats(pet.level), talents, egg, rest});
}

/// The name's element varies from answer to answer. The game reads only "DisplayName".
std::string item(
    std::string_view sku, std::string_view type, const std::string& nameField, int quantity = 1,
    std::string_view assetPaths = "") {
    // Holds several paths in one value, separated by commas, as packagePaths() writes them.
    const std::string assets = optionalField("AssetPath", assetPaths);
    return record("Item", {field("Sku", sku), field("ItemType", type), nameField, field("Quantity", quantity), assets});
}

std::string displayName(std::string_view text) {
    return field("DisplayName", text);
}

// Numbers the packages from 1: "ze" with a count of 2 gives
// "/file/worlds/ze_1.svgz?v=1,/file/worlds/ze_2.svgz?v=1". A count of 0 gives an empty string.
std::string packagePaths(std::string_view world, int count) {
    std::string paths;
    for (int number = 1; number <= count; ++number) {
        // The comma goes before each path but the first, so the list never ends in one.
        if (number > 1) paths += ',';
        paths += "/file/worlds/" + std::string(world) + "_" + toText(number) + ".svgz?v=1";
    }
    return paths;
}

// Towers and consumables carry Name instead of DisplayName here, so the game gets no name for them
// from this answer. Only two of the five maps list packages, with seven and eight paths.
std::string loginInventory() {
    const std::string items = join({
        item("MW-WORLD-RI", "MAP", displayName("Rice Terraces")),
        item("MW-WORLD-LU", "MAP", displayName("Moonlit Orchard")),
        item("MW-WORLD-ZE", "MAP", displayName("Lemon Coast")),
        item("MW-WORLD-PO", "MAP", displayName("Frozen Larder"), 1, packagePaths("po", 7)),
        item("MW-WORLD-FY", "MAP", displayName("Mushroom Wood"), 1, packagePaths("fy", 8)),
        item(PURCHASED_CONTENT_TOWER_MOON, "TOWER", field("Name", "Moon Guardian")),
        item(PURCHASED_CONTENT_TOWER_STAR, "TOWER", field("Name", "Star Guardian")),
        item(PURCHASED_CONTENT_TOWER_SUN, "TOWER", field("Name", "Sun Guardian")),
        item(PURCHASED_CONTENT_TOWER_DAZIDI, "TOWER", field("Name", "Dazidi Guardian")),
        item(PURCHASED_CONTENT_INSTANT_UPGRADE, "CONSUMABLE", field("Name", "Instant Upgrade"), 10),
        item(PURCHASED_CONTENT_GRUB_SHIELD, "CONSUMABLE", field("Name", "Grub Shield"), 5),
    });
    return record("Inventory", {field("Crowns", CROWNS), items});
}

// Holds no balance, unlike the inventory at login. getBuyCrownShopItem() puts the crowns into the
// character instead. The type of the map differs as well: MAP_PACK here, MAP at login.
std::string inventoryAfterPurchase() {
    std::string items = join({
        item("MW-WORLD-ZE", "MAP_PACK", displayName("Lemon Coast"), 1, packagePaths("ze", 1)),
        item(PURCHASED_CONTENT_TOWER_MOON, "TOWER", displayName("Moon Guardian")),
        item(PURCHASED_CONTENT_TOWER_STAR, "TOWER", displayName("Star Guardian")),
        item(PURCHASED_CONTENT_TOWER_SUN, "TOWER", displayName("Sun Guardian")),
    });
    // The sku of such an upgrade is its item code with the map's id appended, so the same upgrade
    // is a separate item for each map. Three maps with two upgrades give six items.
    for (const std::string_view map : {"MAP-QA-001", "MAP-QA-002", "MAP-QA-003"}) {
        items += join({
            item(std::string(PURCHASED_CONTENT_EPIC_UPGRADE).append(map), "POWER_UP", displayName("Epic Pet Upgrade")),
            item(std::string(PURCHASED_CONTENT_MEGA_UPGRADE).append(map), "POWER_UP", displayName("Mega Pet Upgrade")),
        });
    }
    const std::string upgrades =
        item(PURCHASED_CONTENT_INSTANT_UPGRADE, "CONSUMABLE", displayName("Instant Upgrade"), 10);
    return record("Inventory", {items, upgrades});
}

/// The template ids are those of the pictures in sample-snacks.svg.
const Snack& snack(int index) {
    // Makes one field of a snack's gains. The table joins several of them with +, so their order
    // in the text is the order written there.
    const auto gain = [](std::string_view stat, int points) { return field(stat, points); };
    // The table is built once, on the first call, because its strings are made at run time. It
    // lives until the program ends, so the returned reference stays valid.
    static const std::vector<Snack> SNACKS {
        {"Fire", 9101, "Ginger Biscuit", 3, gain("Exp", 3) + gain("Strength", 2)},
        {"Fire", 9102, "Baked Apple", 1, gain("Exp", 4) + gain("Power", 3) + gain("Will", 1)},
        {"Ice", 9103, "Frosted Fish", 2, gain("Exp", 5) + gain("Intellect", 3) + gain("Agility", 2)},
        {"Ice", 9104, "Chilled Berry", 6, gain("Exp", 2) + gain("Agility", 2)},
        {"Life", 9105, "Jungle Banana", 4, gain("Exp", 4) + gain("Agility", 3) + gain("Will", 1) + gain("Power", 1)},
        {"Life", 9106, "Meadow Cheese", 2, gain("Exp", 6) + gain("Strength", 4) + gain("Will", 2)},
        {"Death", 9107, "Marrow Bone", 5, gain("Exp", 3) + gain("Will", 3)},
        {"Myth", 9108, "Sugar Star", 1,
         gain("Exp", 15) + gain("Strength", 4) + gain("Agility", 4) + gain("Will", 3) + gain("Intellect", 3)
             + gain("Power", 5)},
    };
    // The index is not checked and must be from 0 to 7. Callers count up from 0, so the order of
    // the table decides which snacks a shorter answer holds.
    return SNACKS[index];
}

// Gives the choice a name at the call, where a bare true would not say what it changes.
enum class NameFirst { No, Yes };

// The order of name and quantity can be swapped, so a reader has to find fields by name and not by
// position. extraQuantity is added to the table's number: 3 Ginger Biscuits with 1 extra are sent
// as 4.
std::string snackData(const Snack& snack, int extraQuantity = 0, NameFirst nameFirst = NameFirst::No) {
    const std::string name = field("Name", snack.name);
    const std::string quantity = field("Qty", snack.quantity + extraQuantity);
    const std::string identity = join({field("School", snack.school), field("TemplateId", snack.templateId)});
    const std::string nameAndQuantity = nameFirst == NameFirst::Yes ? join({name, quantity}) : join({quantity, name});
    return record("SnackData", {identity, nameAndQuantity, field("AttrGains", snack.gains)});
}

} // namespace

std::string MockData::getLoginMinigame() {
    // Login takes no session id from its caller and sends a fixed CSID. These fields come after
    // the inventory in the answer.
    const std::string session = join({
        field("SessionId", "5A3C9E1B7D2F4086A1C3E5079B2D4F68"),
        field("SessionToken", "sample|00"),
        field("CSID", "48151623420815162342"),
        field("IsSubscriber", 1),
        field("MapsCompleted", "MAP-QA-001,MAP-QA-002"),
        field("MapScores", "id=MAP-QA-001|score=5400,id=MAP-QA-002|score=3900"),
        field("LastCharId", HAZEL.id),
        field("LastPetId", GINGER.id),
        field("EquippedPetId", UNLISTED_PET_ID),
    });
    const std::string characters =
        join({field("CharacterData", characterFields(HAZEL)), field("CharacterData", characterFields(CORIN))});
    // The constant cannot be changed, so a copy gets the new time. This pet hatched ten seconds
    // ago, while the others keep their five hours.
    Pet pip = PIP;
    pip.hatchTime = -10;
    const std::string pets = join({petData(pip), petData(POPPY), petData(GINGER), petData(SORBET), petData(FIZZ)});
    return answer("LoginMinigameResponse", {loginInventory(), session, characters, pets});
}

// Holds the five pets of login in a partly changed state, and the egg as a sixth. The twins now
// have a picture, and one pet has fewer talents, so a reader that adds to its old data instead of
// replacing it ends up with a different result.
std::string MockData::getPetList(std::string_view clientSessionId) {
    Pet pip = PIP;
    pip.artAsset = TWIN_ART;
    pip.hatchTime = -1;
    Pet poppy = POPPY;
    poppy.artAsset = TWIN_ART;
    Pet ginger = GINGER;
    // Login gave this pet five talents. With 2, only the first two of each table are sent.
    ginger.talents = 2;
    Pet egg = EGG;
    // This path has no host, unlike the one in the constant, so both forms occur in the answers.
    egg.artAsset = "/file/pets/leprechaun.svgz";
    // 0 is the border case: the egg hatches at this very moment, yet its level is still 0.
    egg.hatchTime = 0;
    const std::string pets =
        join({petData(pip), petData(poppy), petData(ginger), petData(SORBET), petData(FIZZ), petData(egg)});
    return answer(
        "GetPetListResponse", {field("CSID", clientSessionId), field("EquippedPetId", UNLISTED_PET_ID), pets});
}

std::string MockData::getCharList(std::string_view clientSessionId) {
    // Here the crowns stand in each character, so the same balance is sent twice, and there is no
    // inventory.
    const auto withCrowns = [](const Character& character) {
        return record("CharacterData", {characterFields(character), field("Crowns", CROWNS)});
    };
    return answer("GetCharListResponse", {field("CSID", clientSessionId), withCrowns(HAZEL), withCrowns(CORIN)});
}

std::string MockData::getUpdateCharacterData() {
    // The character consists of its two ids, without level or energy.
    return answer(
        "CharacterDataResponse", {record("Inventory", {field("Crowns", CROWNS)}), field("CharacterData", hazelsIds())});
}

std::string MockData::getPetTrainingRewards(std::string_view clientSessionId) {
    // Only part of the pet is sent; Agility, Will and Intellect, for example, are missing.
    // Strength 128 and Power 143 are the 124 and 140 of level 4 plus the gains of 4 and 3 below.
    const std::string pet = join({
        field("PetId", GINGER.id),
        field("Exp", 92),
        field("PetLevel", GINGER.level),
        field("Strength", 128),
        field("Power", 143),
        field("Talent", "Pepper Sneeze"),
        field("PawdashTalent", "Butter Slide"),
    });
    const std::string gains = record("AttrGains", {field("Strength", 4), field("Power", 3)});
    std::string snacks;
    // Sends each snack of the table once, with the table's own quantity.
    for (int index = 0; index < 8; ++index) snacks += snackData(snack(index));
    return answer(
        "GetPetTrainingRewardsResponse", {field("CSID", clientSessionId), field("PetData", pet), gains, snacks});
}

std::string MockData::getUsePetSnack(std::string_view clientSessionId) {
    // Continues from the training answer: Exp goes from 92 to 96 and Strength from 128 to 130, by
    // the gains below. Will goes from 88, its value at level 4, to 89. Power stays at 143.
    const std::string pet = join({
        field("PetId", GINGER.id),
        field("Exp", 96),
        field("ExpNextLevel", 625),
        field("PetLevel", GINGER.level),
        field("Strength", 130),
        field("Will", 89),
        field("Power", 143),
    });
    const std::string gains = record("AttrGains", {field("Exp", 4), field("Strength", 2), field("Will", 1)});
    return answer("UsePetSnackResponse", {field("CSID", clientSessionId), field("PetData", pet), gains});
}

std::string MockData::getBuyPetSnackPack(std::string_view clientSessionId) {
    // This character has no id, so the answer alone does not say whose energy and crowns these
    // are.
    const std::string character = record("CharacterData", {field("Energy", HAZEL.energy), field("Crowns", CROWNS)});
    std::string snacks;
    // Takes the first six snacks, which leaves out those of Death and Myth, and adds 1 to each
    // quantity. The first four put the name before the quantity, the last two after it.
    for (int index = 0; index < 6; ++index)
        snacks += snackData(snack(index), 1, index < 4 ? NameFirst::Yes : NameFirst::No);
    return answer("BuyPetSnackPackResponse", {field("CSID", clientSessionId), character, snacks});
}

std::string MockData::getBuyEnergy(std::string_view clientSessionId) {
    // Energy is set to the maximum, 64 instead of 38. MaxEnergy itself is not part of this answer.
    const std::string character = join({
        hazelsIds(),
        field("Name", HAZEL.name),
        field("Energy", HAZEL.maxEnergy),
        field("Crowns", CROWNS),
        field("School", HAZEL.school),
        field("Level", HAZEL.level),
    });
    return answer("BuyEnergyElixirResponse", {field("CSID", clientSessionId), field("CharacterData", character)});
}

std::string MockData::getBuyCrownShopItem(std::string_view clientSessionId) {
    // The balance is sent here because the inventory of this answer has none. The egg is sent as
    // declared, with 300 seconds to go.
    const std::string character = record("CharacterData", {hazelsIds(), field("Crowns", CROWNS)});
    return answer(
        "BuyGameItemResponse", {field("CSID", clientSessionId), inventoryAfterPurchase(), character, petData(EGG)});
}

std::string MockData::getConsumeInventoryItem() {
    // One Grub Shield has been used: login had 5, this answer has 4. The list is shorter than at
    // login, without towers or Instant Upgrade, and the balance comes after the items instead of
    // before them.
    const std::string items = join({
        item("MW-WORLD-PO", "MAP", displayName("Frozen Larder"), 1, packagePaths("po", 7)),
        item("MW-WORLD-FY", "MAP", displayName("Mushroom Wood"), 1, packagePaths("fy", 8)),
        item(PURCHASED_CONTENT_GRUB_SHIELD, "CONSUMABLE", displayName("Grub Shield"), 4),
    });
    return answer("ConsumeInventoryItemResponse", {record("Inventory", {items, field("Crowns", CROWNS)})});
}
