/*
 * Compares what the art library hands out with its tables and with the catalogue of the art
 * folder, mostly by the name in a clip's definition. NamedArt.inc is included under two meanings
 * of ART, once to compare two clips of one getter and once to collect names. The other tests cover
 * keys, added art, digit bitmaps, sounds and definitions. They share one library and several
 * singletons, so what one test adds or sets is still there for those that run after it in the same
 * process.
 */
#include "assets/BrackleLibraryProxy.hpp"

#include "base/Files.hpp"
#include "drawing/SampleClip.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "framework/sound/SoundManager.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ProjectSettings.hpp"

#include <gtest/gtest.h>

#include <fstream>
#include <functional>
#include <set>

namespace {

BrackleLibraryProxy& library = artLibrary();

// A null clip becomes the word "nothing", so a table can expect an absent piece like any other
// name.
std::string nameOf(const std::shared_ptr<Clip>& clip) {
    return clip ? clip->definition().name : "nothing";
}

} // namespace

TEST(BrackleLibraryProxyTest, EachNamedGetterHandsOutANewObject) {
    int getters = 0;
// NamedArt.inc expands this once for each entry, and only the getter's name is used. Both clips
// are still alive when compared, so different addresses do mean two objects, while the equal
// address of their definitions shows that these are shared.
#define ART(getter, ...)                                                                                               \
    {                                                                                                                  \
        const auto first = library.getter(), second = library.getter();                                                \
        EXPECT_NE(first, second) << #getter;                                                                           \
        EXPECT_EQ(&first->definition(), &second->definition()) << "is worked out twice";                               \
        ++getters;                                                                                                     \
    }
#include "assets/NamedArt.inc"
#undef ART
    // A getter added to or taken from the list needs this number changed too.
    EXPECT_EQ(getters, 300);
}

TEST(BrackleLibraryProxyTest, EveryPieceOfTheCatalogueCanBeHad) {
    std::set<std::string> pieces {"HeaderRedeemCode"}; // But this one: nobody asks for it.
#define ART(getter, ...) pieces.insert(nameOf(library.getter()));
#include "assets/NamedArt.inc"
#undef ART
    for (const ArtFamily* const family :
         {&BALLOONS,
          &CASTING_CIRCLES,
          &CHOICE_CARDS,
          &DEFAULT_PETS,
          &EFFECTS,
          &EGGS,
          &ENEMIES,
          &ENEMY_SMOKE,
          &HELP_LOGIN_FRAMES,
          &NUMBERS,
          &PET_SILHOUETTES,
          &PET_TOWER_ICONS,
          &PLAYER_SILHOUETTES,
          &POWER_UP_ICONS,
          &STAR_SHOT_GLOWS,
          &STORE_CATEGORY_HEADERS,
          &STORE_DISPLAY_ICONS,
          &TAB_ICONS,
          &TOWERS,
          &TOWER_ICONS,
          &TOWER_SHOTS}) {
        for (const auto& [key, name] : family->pieces) pieces.insert(name);
        if (!family->otherwise.empty()) pieces.emplace(family->otherwise);
    }
    // A title needs both school and level, so these go through the getter. A missing level would
    // put "nothing" into the set, and the comparison at the end would show it.
    for (const auto& [school, name] : TOWER_TITLES.pieces)
        for (int level = 1; level <= 5; ++level) pieces.insert(nameOf(library.getTowerTitle(school, level)));
    ArtFamily::Pieces codes = TILESETS.pieces;
    // Adds a code without a tileset to this copy of the table, so that the loop also collects the
    // default map, paths and props.
    codes["none"];
    for (const auto& [code, name] : codes) {
        pieces.insert(nameOf(library.getMapBackground(code)));
        for (const char* way : {"horizontal", "vertical", "intersection"})
            pieces.insert(nameOf(library.getMapPath(code, way)));
        for (int prop = 1; prop <= 9; ++prop) pieces.insert(nameOf(library.getMapTile(code, prop)));
    }
    // If the ten come up equally often, the chance of missing one in 300 draws is about 10 *
    // 0.9^300, or 2 in 10^13.
    for (int i = 0; i < 300; ++i) pieces.insert(nameOf(library.getEnemy("none"))); // Any of ten placeholders.

    const ArtFolder art(Files::resource("art"));
    std::set<std::string> catalogue;
    for (const ArtEntry& entry : art.catalogue().entries()) catalogue.emplace(entry.name);
    // The sets must match both ways: a catalogue piece that no getter or table leads to fails
    // here, and so does a name in the tables that the folder lacks.
    EXPECT_EQ(pieces, catalogue);
}

TEST(BrackleLibraryProxyTest, KeysLeadToTheirPieces) {
    // Keys beyond the usual ones end in two ways. Some getters fall back to a fixed piece: egg n
    // is piece n + 1, so 18 gives Egg_19, but -1 gives Egg_20 just as 19 does, and smoke 4 gives
    // EnemySmoke_1. Map tile 0 and title level 6 give a null clip instead.
    const std::pair<std::shared_ptr<Clip>, std::string_view> cases[] {
        {library.getBalloon("red"), "BalloonRed"},
        {library.getChoiceCard("batLightning"), "LightningBatChoiceCard"},
        {library.getDefaultPet("batLightning"), "LightningBat"},
        {library.getDefaultStoreDisplayIcon("ITUNES"), "DefaultIconCrowns"},
        {library.getDefaultStoreDisplayIcon("FEATURED"), "DefaultIconPet"},
        {library.getEffect("splashDamage_ice"), "SplashDamage_Ice"},
        {library.getEffect("moonDeath"), "MoonDeathEffect"},
        {library.getEgg(0), "Egg_01"},
        {library.getEgg(18), "Egg_19"},
        {library.getEgg(19), "Egg_20"},
        {library.getEgg(-1), "Egg_20"},
        {library.getEnemy("ninjaPig"), "NinjaPig"},
        {library.getEnemySmoke(2), "EnemySmoke_2"},
        {library.getEnemySmoke(4), "EnemySmoke_1"},
        {library.getHelpLoginFrame(5), "HelpLoginFrame_5"},
        {library.getHelpLoginFrame(0), "HelpLoginFrame_6"},
        {library.getMapBackground("ze"), "ZE_Map"},
        {library.getMapPath("qa", "vertical"), "QA_Path_Vert"},
        {library.getMapPath("qa", "intersection"), "QA_Intersection"},
        {library.getMapTile("fy", 9), "FY_Prop_9"},
        {library.getMapTile("qa", 0), "nothing"},
        {library.getNumber(7), "Number_7"},
        {library.getPetSilhouette("myth"), "Pet_Myth"},
        {library.getPetTowerIcon("dazidi"), "DazidiPetTowerIcon"},
        {library.getPetTowerIcon("pet"), "PetIconNoBorder"},
        {library.getPlayerSilhouette("storm"), "Player_Storm"},
        {library.getPowerUpIcon("MW-ITEM-THISTLEWICK-BOMB"), "IconInstantBomb"},
        {library.getStarShotGlow(4), "StarShotGlow_4"},
        {library.getStoreCategoryHeader("PET"), "CategoryHeader_PetsAndSnackPacks"},
        {library.getTabIcon("POWER_UP"), "TabIconPowerUp"},
        {library.getTower("Tower-Dazidi-01"), "DazidiTower_1"},
        {library.getTower("Tower-Sun-05"), "SunTower_5"},
        {library.getTowerCastingCircle("moon"), "MoonTower_CastingCircle"},
        {library.getTowerCastingCircle("dazidi"), "StormTower_CastingCircle"},
        {library.getTowerIcon("white"), "WhiteIcon"},
        {library.getTowerShot("star_3"), "StarShot_3"},
        {library.getTowerShot("dazidiSmall"), "DazidiShotSmall"},
        {library.getTowerTitle("life", 5), "Title_Life_5"},
        {library.getTowerTitle("life", 6), "nothing"},
    };
    for (const auto& [clip, name] : cases) EXPECT_EQ(nameOf(clip), name);
}

TEST(BrackleLibraryProxyTest, UnknownKeysAreErrorsThatNameTheKey) {
    // Each call is wrapped in a function so that it throws inside the try block below and not
    // while the table is built. An unknown school is an error here, although an unknown level is
    // not.
    const std::pair<std::function<void()>, std::string_view> cases[] {
        {[] { library.getBalloon("pink"); }, "getBalloon: unable to return unknown color of balloon - pink"},
        {[] { library.getNumber(10); }, "getNumber: unable to retrieve undefined number - 10"},
        {[] { library.getTower("Tower-Fire-06"); }, "getTower: unable to retrieve undefined tower - Tower-Fire-06"},
        {[] { library.getTowerTitle("pet", 1); },
         "getTowerTitle: unable to retrieve undefined tower title - pet at level 1"},
        {[] { library.getMapPath("qa", "up"); }, "getMapPath: unable to retrieve undefined path tile direction - up"},
    };
    for (const auto& [get, fault] : cases) {
        try {
            get();
            // Reached only if the getter threw nothing.
            ADD_FAILURE() << fault;
        } catch (const std::logic_error& error) {
            EXPECT_EQ(error.what(), "BrackleLibraryProxy." + std::string(fault));
        }
    }
}

TEST(BrackleLibraryProxyTest, TellsBeforehandWhichKeysItKnows) {
    EXPECT_TRUE(BrackleLibraryProxy::knows(PET_SILHOUETTES, "ice"));
    EXPECT_FALSE(BrackleLibraryProxy::knows(PET_SILHOUETTES, "moon"));
}

TEST(BrackleLibraryProxyTest, DownloadedArtFillsTheGapsAndNothingElse) {
    const auto older = sampleClip(10, 10, 1), newer = sampleClip(10, 10, 2);
    const auto layer = std::make_shared<BitmapCacheDisplayLayer>();
    BitmapCacheManager::getInstance().setCacheDisplayLayer(layer);
    for (const char* name : {"beast", "skeleton", "ek_map", "ek_vertical", "ek_sideways", "ek_prop_12", "qa_map"}) {
        // Under each name the newer clip follows the older one and must replace it. Map pieces are
        // named by tileset code, underscore and part, as in ek_prop_12 for prop 12 of ek.
        library.addNewContent(older, name);
        EXPECT_EQ(older->parent(), nullptr);
        library.addNewContent(newer, name);
        EXPECT_EQ(newer->parent(), layer.get()) << "Its frames are shown once before they are needed";
    }
    // Added art comes back as the very same object, not as a new clip. The direction "sideways"
    // works for ek because art was added for it; for the code "no" it is an error below.
    for (const auto& piece :
         {library.getEnemy("beast"), library.getMapBackground("ek"), library.getMapPath("ek", "vertical"),
          library.getMapPath("ek", "sideways"), library.getMapTile("ek", 12)})
        EXPECT_EQ(piece, newer);
    // Both names were added above as well, yet the built-in pieces win.
    EXPECT_EQ(nameOf(library.getEnemy("skeleton")), "Skeleton");
    EXPECT_EQ(nameOf(library.getMapBackground("qa")), "QA_Map");

    EXPECT_EQ(nameOf(library.getMapBackground("no")), "Default_Map");
    EXPECT_EQ(nameOf(library.getMapPath("no", "horizontal")), "Default_Path_Horz");
    // Each piece falls back by itself: ek has an added map and vertical path but still gets the
    // default intersection. Default props end at 9, so prop 10 is null.
    EXPECT_EQ(nameOf(library.getMapPath("ek", "intersection")), "Default_Path_Intersection");
    EXPECT_EQ(nameOf(library.getMapTile("ek", 3)), "Default_Prop_3");
    EXPECT_EQ(library.getMapTile("ek", 10), nullptr);
    EXPECT_THROW(library.getMapPath("no", "sideways"), std::logic_error);
    EXPECT_TRUE(nameOf(library.getEnemy("no")).starts_with("Dev_Mob_"));
}

TEST(BrackleLibraryProxyTest, DigitsAreDrawnOnceForEachSize) {
    BitmapCacheManager::getInstance().addCategory(CACHE_EFFECTS);
    ProjectSettings::getInstance().setProjectScale(2);
    const Frames black = library.getBitmapNumberDataBlack(1), coloured = library.getBitmapNumberDataColored(1.5);
    EXPECT_EQ(library.getBitmapNumberDataBlack(1)[0], black[0]);
    EXPECT_NE(library.getBitmapNumberDataBlack(2)[0], black[0]);
    EXPECT_EQ(black.count(), 10);
    EXPECT_LT(black[1]->width(), black[8]->width()) << "They are cut to what can be seen";
    // The width follows the asked size of 1.5 and not the project scale; that scale of 2 shows up
    // as the density.
    EXPECT_EQ(coloured[3]->width(), 1.5 * library.getNumber(3)->width());
    EXPECT_EQ(coloured[3]->density(), 2);
}

TEST(BrackleLibraryProxyTest, AllSoundsLoadUnderTheIdsOfTheirTable) {
    library.registerSounds();
    std::ifstream table(SOUNDS_TABLE);
    std::string id, name, rest;
    std::getline(table, rest); // The heads of the columns.
    int count = 0;
    // Each round reads two words and drops the rest of the line, so a name must not contain
    // blanks. Ids are compared as texts, so a leading zero in the table would not match.
    for (; table >> id >> name; std::getline(table, rest), ++count)
        EXPECT_EQ(std::to_string(SoundManager::getInstance().getSoundIDByName(name)), id) << name;
    // Also catches a table that could not be opened, since the loop would then check nothing.
    EXPECT_EQ(count, 38);
}

TEST(BrackleLibraryProxyTest, DefinitionsAreReadFromTheDataFolder) {
    EXPECT_EQ(library.buttonDefinitions().name(), "buttons");
    EXPECT_FALSE(library.getStoreAnimationXML("http://example.org/shop/fire.picture?v=2"));
}
