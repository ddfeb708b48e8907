/*
 * Holds the tables that lead from a key to the name of a piece of art. Most are made from short
 * word lists: capitals() derives names from keys, named() sets them into a pattern and + joins the
 * results. pieceOf() then does the lookup. The constants are set up from top to bottom before
 * main() starts, so the school and pet lists must stay above the families built from them.
 */
#include "assets/ArtFamilies.hpp"

#include "settings/ItemCodes.hpp"

#include <cctype>
#include <sstream>

namespace {

using Pieces = ArtFamily::Pieces;

// A key that is on both sides keeps the name from the left one.
Pieces operator+(Pieces some, const Pieces& others) {
    some.insert(others.begin(), others.end());
    return some;
}

/// Names the piece of each key by the key with capital letters: "splashDamage_ice" gives SplashDamage_Ice.
Pieces capitals(const char* keys) {
    Pieces pieces;
    std::istringstream words(keys);
    for (std::string key; words >> key;) {
        // Starting with an underscore makes the first letter a capital as well.
        char before = '_';
        // The assignment returns the stored name, so the loop changes it in place while the key
        // stays as it was. Digits are left alone, and "1" names itself.
        for (char& letter : pieces[key] = key) {
            if (before == '_') letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
            before = letter;
        }
    }
    return pieces;
}

/// Puts each name in place of the star of the pattern: "*Icon" turns Fire into FireIcon.
Pieces named(std::string_view pattern, Pieces pieces) {
    // The pattern must contain a star, since replace() throws without one. Only the first star is
    // replaced.
    const std::size_t star = pattern.find('*');
    for (auto& [key, name] : pieces) name = std::string(pattern).replace(star, 1, name);
    return pieces;
}

const Pieces PLAYER_SCHOOLS = capitals("balance death fire ice life myth storm");
const Pieces TEN_SCHOOLS = PLAYER_SCHOOLS + capitals("moon star sun");
const Pieces SCHOOLS = TEN_SCHOOLS + capitals("dazidi");
// The last pet is written out because its name turns the words of its key around; capitals() would
// give BatLightning.
const Pieces PETS = capitals("snortlet leprechaun greenDragon evilSnowman undeadCaster wolverine")
    + Pieces {{"batLightning", "LightningBat"}};

// Keys count from 0 and names from 1, with two digits: "8" gives Egg_09, "9" gives Egg_10 and "18"
// gives Egg_19.
Pieces eggs() {
    Pieces pieces;
    for (int i = 0; i < 19; ++i) pieces[std::to_string(i)] = (i < 9 ? "Egg_0" : "Egg_") + std::to_string(i + 1);
    return pieces;
}

// Makes five levels for each of the eleven schools, 55 entries. The key holds the school's name
// with its capital: "Tower-Fire-01" gives FireTower_1.
Pieces towers() {
    Pieces pieces;
    for (const auto& [school, name] : SCHOOLS)
        for (const char level : {'1', '2', '3', '4', '5'})
            pieces["Tower-" + name + "-0" + level] = name + "Tower_" + level;
    return pieces;
}

} // namespace

const ArtFamily BALLOONS {
    "getBalloon: unable to return unknown color of balloon", named("Balloon*", capitals("blue green red yellow"))};

// "dazidi" shares the circle of the storm school, StormTower_CastingCircle. It is added to
// TEN_SCHOOLS because SCHOOLS would already bring its own name for that key, and that one would
// win.
const ArtFamily CASTING_CIRCLES {
    "getTowerCastingCircle: unable to retrieve undefined tower casting circle",
    named("*Tower_CastingCircle", TEN_SCHOOLS + Pieces {{"dazidi", "Storm"}})};

const ArtFamily CHOICE_CARDS {"getChoiceCard: unable to retrieve undefined choice card", named("*ChoiceCard", PETS)};

const ArtFamily DEFAULT_PETS {"getDefaultPet: unable to retrieve undefined pet", PETS};

const ArtFamily EFFECTS {
    "getEffect: unable to retrieve undefined effect",
    capitals("deathEffect enemyDeath explosion explosion_sun splashDamage_balance splashDamage_death splashDamage_fire "
             "splashDamage_ice splashDamage_sun sunCrater")
        + named("*Effect", capitals("instantUpgrade moonDeath moonEnemy"))};

// The third value answers any key that is not in the table, so all keys but "0" to "18" give
// Egg_20.
const ArtFamily EGGS {{}, eggs(), "Egg_20"};

const ArtFamily ENEMIES {
    "getEnemy: unable to retrieve undefined enemy",
    capitals("bearWarrior blorrum catBandit colossus crabWarrior crystalSpider cyclops draconian dunewrap ghoul "
             "gobbler gravalisk hornblade kraken ninjaPig ratMagician ravenMystic sharkWarrior skeleton treant")};

// Levels 3 and 4 share the piece of level 1.
const ArtFamily ENEMY_SMOKE {
    "getEnemySmoke: unable to retrieve undefined level",
    {{"1", "EnemySmoke_1"}, {"2", "EnemySmoke_2"}, {"3", "EnemySmoke_1"}, {"4", "EnemySmoke_1"}}};

// Any key other than "1" to "5" gives the sixth frame.
const ArtFamily HELP_LOGIN_FRAMES {{}, named("HelpLoginFrame_*", capitals("1 2 3 4 5")), "HelpLoginFrame_6"};

const ArtFamily NUMBERS {
    "getNumber: unable to retrieve undefined number", named("Number_*", capitals("0 1 2 3 4 5 6 7 8 9"))};

const ArtFamily PET_SILHOUETTES {
    "getPetSilhouette: unable to retrieve undefined school", named("Pet_*", PLAYER_SCHOOLS)};

// The entry for "pet" is joined on after named(), because its name does not follow the pattern.
const ArtFamily PET_TOWER_ICONS {
    "getPetTowerIcon: unable to retrieve undefined tower icon",
    named("*PetTowerIcon", SCHOOLS + capitals("white")) + Pieces {{"pet", "PetIconNoBorder"}}};

const ArtFamily PLAYER_SILHOUETTES {
    "getPlayerSilhouette: unable to retrieve undefined school", named("Player_*", PLAYER_SCHOOLS)};

const ArtFamily POWER_UP_ICONS {
    "getPowerUpIcon: unable to retrieve undefined power up",
    {{PURCHASED_CONTENT_GRUB_SHIELD, "IconFoodBowlShield"},
     {PURCHASED_CONTENT_INSTANT_BOMB, "IconInstantBomb"},
     {PURCHASED_CONTENT_INSTANT_UPGRADE, "IconInstantUpgrade"}}};

const ArtFamily STAR_SHOT_GLOWS {
    "getStarShotGlow: unable to retrieve undefined star shot glow level", named("StarShotGlow_*", capitals("1 2 3 4"))};

const ArtFamily STORE_CATEGORY_HEADERS {
    "getStoreCategoryHeader: unable to retrieve undefined categoryName",
    {{CROWN_SHOP_FEATURED, "CategoryHeader_Featured"},
     {CROWN_SHOP_MAPS, "CategoryHeader_Maps"},
     {CROWN_SHOP_PETS, "CategoryHeader_PetsAndSnackPacks"},
     {CROWN_SHOP_TOWERS, "CategoryHeader_Towers"},
     {CROWN_SHOP_CONSUMABLE, "CategoryHeader_Consumable"}}};

// Keys that are not listed, CROWN_SHOP_PETS and CROWN_SHOP_FEATURED among them, get the pet icon.
const ArtFamily STORE_DISPLAY_ICONS {
    {},
    {{CROWN_SHOP_MAPS, "DefaultIconMap"},
     {CROWN_SHOP_TOWERS, "DefaultIconTower"},
     {CROWN_SHOP_CONSUMABLE, "DefaultIconConsumable"},
     {CROWN_SHOP_CROWNS, "DefaultIconCrowns"}},
    "DefaultIconPet"};

const ArtFamily TAB_ICONS {
    "getTabIcon: unable to retrieve undefined categoryName",
    {{CROWN_SHOP_FEATURED, "TabIconFeatured"},
     {CROWN_SHOP_MAPS, "TabIconMaps"},
     {CROWN_SHOP_PETS, "TabIconPets"},
     {CROWN_SHOP_TOWERS, "TabIconTowers"},
     {CROWN_SHOP_POWER_UP, "TabIconPowerUp"},
     {CROWN_SHOP_CONSUMABLE, "TabIconConsumable"}}};

// The names are written out because both letters are capitals, where capitals() would raise only
// the first. "qa" gives "QA_", with the underscore at the end.
const ArtFamily TILESETS {
    {},
    named("*_", {{"qa", "QA"}, {"vo", "VO"}, {"ri", "RI"}, {"lu", "LU"}, {"ze", "ZE"}, {"po", "PO"}, {"fy", "FY"}})};

const ArtFamily TOWERS {"getTower: unable to retrieve undefined tower", towers()};

const ArtFamily TOWER_ICONS {
    "getTowerIcon: unable to retrieve undefined tower icon", named("*Icon", SCHOOLS + capitals("pet white"))};

// "dazidi" and "star" have no entry of their own, only those with a size or a level. "moon" has
// none at all.
const ArtFamily TOWER_SHOTS {
    "getTowerShot: unable to retrieve undefined tower Shot",
    named("*Shot", capitals("balance death fire ice life myth storm sun"))
        + Pieces {
            {"dazidiLarge", "DazidiShotLarge"},
            {"dazidiMedium", "DazidiShotMedium"},
            {"dazidiSmall", "DazidiShotSmall"},
            {"star_1", "StarShot_1"},
            {"star_2", "StarShot_2"},
            {"star_3", "StarShot_3"},
            {"star_4", "StarShot_4"}}};

// The underscore at the end is part of the name: "fire" gives "Title_Fire_".
const ArtFamily TOWER_TITLES {"getTowerTitle: unable to retrieve undefined tower title", named("Title_*_", SCHOOLS)};

// An unknown key is no error here: it gives the family's `otherwise`. A name that is found is
// returned as a view into the family's own table.
std::string_view ArtFamily::pieceOf(std::string_view key) const {
    const auto found = pieces.find(key);
    return found == pieces.end() ? otherwise : found->second;
}
