#include "player/pets/SelectedPetInformation.hpp"

#include "drawing/cache/BitmapCacheManager.hpp"
#include "player/PlayerTest.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"

#include <stdexcept>

namespace {

struct SelectedPetInformationTest : PlayerTest {
    SelectedPetInformationTest() { BitmapCacheManager::getInstance().addCategory(CACHE_PETS); }

    static PetData hatching(int milliseconds, int level = -1) {
        PetData pet {.level = level};
        pet.startHatching(milliseconds);
        return pet;
    }

    void select(PetData pet) {
        pet.petId = "p";
        pets.populatePets({pet});
        pets.selectPetByPetId("p");
    }

    std::string ids() const {
        std::string all;
        for (const PetData& pet : pets.allPetData()) all += pet.petId;
        return all;
    }

    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    ProjectSettings& settings = ProjectSettings::getInstance();
    int hatched = 0;
    Listening listening = pets.on(SelectedPetInformation::HATCHED, [this] { ++hatched; });
};

TEST_F(SelectedPetInformationTest, TheFirstEggHatchesOnce) {
    pets.populatePets({hatching(9000), hatching(5000), hatching(1, 2), hatching(-1)});
    pass(6000);
    pets.verifyHatchTimer();
    EXPECT_EQ(hatched, 0);
    pass(1);
    EXPECT_EQ(hatched, 1);
    EXPECT_TRUE(settings.reloadPetData);
    pass(MINUTE);
    pets.verifyHatchTimer();
    EXPECT_EQ(hatched, 1);

    pets.populatePets({hatching(5000)});
    pets.populatePets({});
    pass(MINUTE);
    EXPECT_EQ(hatched, 1);
    EXPECT_FALSE(settings.reloadPetData);
}

TEST_F(SelectedPetInformationTest, AnEggWithoutTimeHasTheListLoadedOnlyOnce) {
    pets.populatePets({hatching(0)});
    pass(2000);
    EXPECT_EQ(hatched, 1);

    pets.populatePets({hatching(0), hatching(MINUTE)});
    pass(5000);
    EXPECT_EQ(hatched, 1);
    pass(MINUTE);
    EXPECT_EQ(hatched, 2);
}

TEST_F(SelectedPetInformationTest, APurchaseDoesNotDelayAnEggThatIsWatched) {
    pets.populatePets({hatching(10'000)});
    pass(8000);
    pets.addNewPets({{.petId = "A"}, {.petId = "B"}});
    EXPECT_EQ(ids(), "BA");
    pass(3001);
    pets.verifyHatchTimer();
    EXPECT_EQ(hatched, 1);
    pass(MINUTE);
    EXPECT_EQ(hatched, 1);
}

TEST_F(SelectedPetInformationTest, WhatArrivesWhileTheSubstitutePlaysWaitsForItsEnd) {
    pets.populatePets({{.petId = "X"}});
    EXPECT_THROW(pets.setNonPlayerPet("unicorn"), std::logic_error);
    settings.startingPetGuardianLevel = 3; // It is for testers only.
    pets.setNonPlayerPet("snortlet");
    pets.populatePets({{.petId = "A"}, {.petId = "B"}});
    pets.selectPetByPetId("B");
    pets.addNewPets({{.petId = "C"}});

    EXPECT_EQ(ids(), "X");
    EXPECT_EQ(settings.defaultPetId, 6);
    EXPECT_EQ(pets.petClass(), "myth");
    EXPECT_EQ(pets.petLevelText(), "Baby");
    EXPECT_EQ(pets.getPetIcon(0), BitmapCacheManager::getInstance().getSingleBitmapData(CACHE_PETS, "snortlet"));

    pets.clearSelectedPet(SelectedPetInformation::ClearArt::Yes);
    EXPECT_EQ(ids(), "ABC");
    EXPECT_EQ(pets.selectedPetIndex(), 1);
    EXPECT_EQ(record(SHARED_OBJECT_PLAYER_INFO)->get("lastPetId").textOr(""), "B");

    // A logout drops what waits, too.
    pets.setNonPlayerPet("wolverine");
    pets.selectPetByPetId("A");
    pets.clear();
    EXPECT_FALSE(pets.hasPet());
}

struct TestersPet : SelectedPetInformationTest {
    static void SetUpTestSuite() { ProjectSettings::setSwitches({.testing = true}); }
};

TEST_F(TestersPet, StartsAtTheLevelOfTheDefinitions) {
    settings.startingPetGuardianLevel = 3;
    pets.setNonPlayerPet("snortlet");
    EXPECT_EQ(pets.petLevel(), 2);
}

TEST_F(SelectedPetInformationTest, GainsAddUpOverUpdatesUntilAnotherPetIsSelected) {
    select({.petName = "Rex", .exp = 100, .level = 2, .will = 5, .maxWill = 9, .talentNames = {"Bite", "Roar"}});
    pets.updateSelectedPetData({.exp = 150, .level = 2, .will = 4, .maxWill = 1});
    EXPECT_FALSE(pets.petLevelChanged());
    pets.updateSelectedPetData({.exp = 170, .level = 3});

    EXPECT_EQ(pets.rewardAttributeGains(), (AttributeGainData {.will = -1, .experience = 70}));
    EXPECT_TRUE(pets.petLevelChanged());
    EXPECT_EQ(pets.petName(), "Rex");
    EXPECT_EQ(pets.maxWill(), 9);
    EXPECT_EQ(pets.getMostRecentTalentName(), "Roar");
    EXPECT_EQ(SharedObjectReader::getPetList(*record(SHARED_OBJECT_PLAYER_INFO))->at(0).exp, 170);

    pets.equippedPetId = "p";
    settings.petGraphicsNotificationShown = true;
    pets.populatePets({{.petId = "p"}, {.petId = "q"}});
    for (const char* same : {"nobody", "p"}) {
        pets.selectPetByPetId(same);
        EXPECT_TRUE(pets.rewardAttributeGains()) << same;
        EXPECT_TRUE(settings.petGraphicsNotificationShown) << same;
    }
    EXPECT_EQ(pets.equippedPetId, "");
    pets.selectPetByPetId("q");
    EXPECT_FALSE(pets.rewardAttributeGains());
    EXPECT_FALSE(settings.petGraphicsNotificationShown);
}

TEST_F(SelectedPetInformationTest, TheLevelDecidesTheEnergyCostAndWhetherTrainingIsOver) {
    EXPECT_EQ(pets.mapEnergyCost(), 2);
    for (const auto& [level, cost] : {std::pair(-1, 0), {0, 2}, {3, 8}, {4, 10}, {5, 10}, {7, 10}}) {
        select({.level = level, .power = 9, .maxPower = 9});
        EXPECT_EQ(pets.mapEnergyCost(), cost) << level;
        EXPECT_EQ(pets.hasStatsMaxedOut(), level >= 5) << level;
    }
    pets.updateSelectedPetData({.power = 8});
    EXPECT_FALSE(pets.hasStatsMaxedOut());
}

TEST_F(SelectedPetInformationTest, APetEnjoysASnackByWhatItGainsBeyondThePromise) {
    pets.lastSnackUsed = SnackData {.attributeGains = {.power = 2, .experience = 10}};
    const std::pair<AttributeGainData, int> feedings[] {
        {{.power = 2, .experience = 15}, 5},
        {{.power = 6, .experience = 10}, 4},
        {{.power = 1, .experience = 8}, 4},
    };
    for (const auto& [gains, enjoyment] : feedings) {
        pets.checkSnackEnjoyment(gains);
        EXPECT_EQ(pets.snackEnjoyment(), enjoyment);
    }
    pets.clearAttributeGains();
    pets.checkSnackEnjoyment({.experience = 50});
    EXPECT_EQ(pets.snackEnjoyment(), 0);
}

} // namespace
