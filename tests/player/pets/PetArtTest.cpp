#include "player/pets/PetArt.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "downloads/DownloadTest.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "settings/CacheCategories.hpp"

namespace {

using Texts = std::vector<std::string>;

struct PetArtTest : DownloadTest {
    PetArtTest() {
        for (const std::string_view category : CACHE_CATEGORIES) cache.addCategory(category);
        server.answer("/pets/drake.svgz", {.body = package("pet")});
        server.answer("/pets/unlabelled.svgz", {.body = package("beast")});
    }

    static PetData pet(const std::string& id, const std::string& school, const std::string& path) {
        return {.petId = id, .displayName = "Kind", .petClass = school, .graphicsLoadPath = path, .level = 0};
    }

    void loadAll() {
        const int before = callbacks;
        pets.loadAllGraphics(count);
        runUntil([&] { return callbacks > before; });
    }

    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    BitmapCacheManager& cache = BitmapCacheManager::getInstance();
    int callbacks = 0;
    const std::function<void()> count = [this] { ++callbacks; };
};

TEST_F(PetArtTest, EveryPetEndsWithItsOwnArtOrThatOfItsSchool) {
    struct Case {
        PetData pet;
        std::string artName;
        std::string standIn;
    };
    const Case cases[] {
        {pet("own", "ice", "/pets/drake.svgz"), "drake", ""},
        {pet("twin", "life", "/pets/drake.svgz"), "drake", ""},
        {pet("built in", "ice", "/any/wolverine.v2.svgz"), "wolverine", ""},
        {pet("missing", "fire", "/pets/missing.svgz"), "greenDragon", "Green Dragon"},
        {pet("unlabelled", "storm", "/pets/unlabelled.svgz"), "batLightning", "Lightning Bat"},
        {pet("elsewhere", "death", "@other.example/x.svgz"), "undeadCaster", "Undead Caster"},
        {pet("no path", "sun", ""), "snortlet", "Snortlet"},
        {pet("no path either", "ice", ""), "evilSnowman", "Evil Snowman"},
    };
    std::vector<PetData> list;
    for (const Case& each : cases) list.push_back(each.pet);
    pets.populatePets(list);
    pets.selectPetByPetId("own");
    loadAll();

    EXPECT_TRUE(pets.allGraphicsLoaded());
    EXPECT_EQ(requests(), (Texts {"/pets/drake.svgz", "/pets/missing.svgz", "/pets/unlabelled.svgz"}));
    EXPECT_EQ(
        log,
        (Texts {"PET_ART_LOAD_ERROR: missing Kind", "PET_ART_INIT_ERROR: own", "PET_ART_LOAD_ERROR: elsewhere Kind"}));
    for (const Case& each : cases) {
        SCOPED_TRACE(each.pet.petId);
        pets.selectPetByPetId(each.pet.petId);
        EXPECT_EQ(pets.creatureType(), each.artName);
        EXPECT_EQ(pets.errorPetName(), each.standIn);
        EXPECT_EQ(cache.getBitmapData(CACHE_PETS, each.artName).count(), 50);
        const Picture icon = pets.getPetIcon(pets.selectedPetIndex());
        EXPECT_EQ(icon, cache.getSingleBitmapData(CACHE_PETS, each.standIn.empty() ? each.artName : "unknownPetIcon"));
    }
}

TEST_F(PetArtTest, WhoeverWaitsIsCalledBackOnceAlsoWhenTheArtIsCleared) {
    pets.populatePets({pet("a", "ice", "/pets/drake.svgz"), pet("b", "ice", "/pets/missing.svgz")});
    pets.selectPetByPetId("a");
    pets.loadSelectedPetGraphics(count);
    pets.loadSelectedPetGraphics(count);
    pets.loadAllGraphics([] { FAIL(); });
    runUntil([&] { return callbacks == 2; });
    EXPECT_TRUE(pets.selectedPetGraphicLoaded());
    EXPECT_FALSE(pets.allGraphicsLoaded());
    pets.loadSelectedPetGraphics(count);
    EXPECT_EQ(callbacks, 3);

    pets.loadAllGraphics(count);
    pets.clear();
    EXPECT_EQ(callbacks, 4);
    device.run(500);
    EXPECT_EQ(callbacks, 4);
    EXPECT_FALSE(cache.hasBitmapData(CACHE_PETS, "drake"));
    EXPECT_EQ(requests(), Texts {"/pets/drake.svgz"});
}

TEST_F(PetArtTest, ASelectedPetThatAShorterListLacksStillGetsItsFrames) {
    pets.populatePets({pet("a", "ice", ""), pet("b", "ice", "/pets/drake.svgz")});
    pets.selectPetByPetId("b");
    pets.populatePets({pet("a", "ice", "")});
    EXPECT_FALSE(pets.errorLoadingPet());
    EXPECT_NE(pets.getPetIcon(pets.selectedPetIndex()), nullptr);

    loadAll();
    EXPECT_EQ(pets.creatureType(), "drake");
    EXPECT_TRUE(cache.hasBitmapData(CACHE_PETS, "drake"));
}

TEST_F(PetArtTest, IsDrawnAgainWhenTheScaleChanges) {
    pets.populatePets({pet("a", "ice", "/pets/drake.svgz")});
    loadAll();
    const auto icons = [](std::string_view school) { return artLibrary().getTowerIcon(school); };
    cache.registerScale(1, std::make_shared<BrackleRecacher>(icons, [this] { return pets.petArtClips(); }));

    ProjectSettings::getInstance().setProjectScale(2);
    cache.checkScale(2);
    EXPECT_EQ(pets.getPetIcon(0)->density(), 2);
}

} // namespace
