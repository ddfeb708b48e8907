/*
 * Checks how the energy of the selected character refills with time, and how updates are merged
 * into the list of characters and stored. The fixture fills the list and makes the selection
 * before each test. Time moves only with the manual clock, and checkEnergyTimer turns what has
 * passed into points.
 */
#include "player/characters/SelectedCharacterInformation.hpp"

#include "player/PlayerTest.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/session/AccountSync.hpp"
#include "settings/GameEvents.hpp"
#include "settings/RecordNames.hpp"

namespace {

struct SelectedCharacterInformationTest : PlayerTest {
    SelectedCharacterInformationTest() {
        // Both entries share an id, and the selection takes the later one, with 2 of 10 points of
        // energy.
        keeper.populateCharacters({{.charId = "a", .name = "Twin"}, {"a", "1", "Ann", 2, 10, "Ice", 5}});
        keeper.selectCharacterByCharId("a");
    }

    int energyAfter(double milliseconds) {
        clock->advance(milliseconds);
        keeper.checkEnergyTimer();
        return keeper.energy();
    }

    SelectedCharacterInformation& keeper = SelectedCharacterInformation::getInstance();
    int updates = 0;
    Listening listening = keeper.on(EVENT_ENERGY_UPDATE, [this] { ++updates; });
};

TEST_F(SelectedCharacterInformationTest, RegainsOnePointInEachPeriodHoweverLateItIsAsked) {
    EXPECT_EQ(energyAfter(10 * MINUTE - 1), 2);
    EXPECT_EQ(energyAfter(1), 3);
    // Three points for 30 minutes; the 5 left over count towards the next point, which is due 5
    // minutes later.
    EXPECT_EQ(energyAfter(35 * MINUTE), 6);
    EXPECT_EQ(energyAfter(5 * MINUTE), 7);
    EXPECT_EQ(energyAfter(1e18), 10);
    EXPECT_EQ(energyAfter(1e18), 10);
    // One for each check that changed the energy, to 3, 6, 7 and 10. The checks that found nothing
    // to add are silent.
    EXPECT_EQ(updates, 4);
}

TEST_F(SelectedCharacterInformationTest, OnlyAValueForTheEnergyStartsANewPeriod) {
    login.setLogin({.isSubscriber = true});
    clock->advance(9 * MINUTE);
    // An update without energy leaves the running period alone: the point still comes after 9 + 1
    // minutes.
    keeper.updateSelectedCharacter({.level = 6});
    EXPECT_EQ(energyAfter(0), 2);
    EXPECT_EQ(energyAfter(MINUTE), 3);

    clock->advance(7 * MINUTE);
    // The 7 minutes gone by are dropped although the value is the same. The new period lasts 7.5
    // minutes for this subscriber, so nothing comes after 7.
    keeper.updateSelectedCharacter({.energy = 3});
    EXPECT_EQ(record(SHARED_OBJECT_SESSION_DATA)->get("time").realOr(0), clock->wallTime());
    EXPECT_EQ(energyAfter(7 * MINUTE), 3);
    EXPECT_EQ(energyAfter(0.5 * MINUTE), 4);
}

TEST_F(SelectedCharacterInformationTest, CreditsTheTimeWhileTheGameWasClosedAndDoubtsAClockThatWasSetBack) {
    login.setLogin({});
    // Marked fresh so that the check further down can tell that the doubtful clock made it
    // outdated.
    AccountSync::getInstance().markFresh(AccountPart::PETS);
    // 25 minutes give two points, and the remaining 5 are carried over into the running period.
    keeper.checkEnergyLevelFromStoredTime(clock->wallTime() - 25 * MINUTE);
    EXPECT_EQ(keeper.energy(), 4);
    EXPECT_EQ(updates, 0);
    EXPECT_EQ(energyAfter(5 * MINUTE), 5);
    EXPECT_FALSE(AccountSync::getInstance().isOutdated(AccountPart::PETS));

    // A stored time in the future earns nothing, makes the pets outdated and starts a full period
    // from now.
    keeper.checkEnergyLevelFromStoredTime(clock->wallTime() + 600 * MINUTE);
    EXPECT_EQ(keeper.energy(), 5);
    EXPECT_TRUE(AccountSync::getInstance().isOutdated(AccountPart::PETS));
    EXPECT_EQ(energyAfter(10 * MINUTE), 6);
}

TEST_F(SelectedCharacterInformationTest, MergesWhatWasSentIntoTheListAndStoresIt) {
    // The changes go to the selected character, whose own id stays. The energy of 25 is cut to the
    // new maximum of 20, and fields that were not sent keep their values.
    keeper.updateSelectedCharacter({.charId = "other", .energy = 25, .maxEnergy = 20, .school = "Fire"});

    const auto stored = record(SHARED_OBJECT_PLAYER_INFO);
    EXPECT_EQ(SharedObjectReader::getCharList(*stored)->at(1), (CharacterData {"a", "1", "Ann", 20, 20, "Fire", 5}));
    EXPECT_EQ(stored->get("lastCharId").textOr(""), "a");
}

TEST_F(SelectedCharacterInformationTest, TheSelectionFollowsItsIdIntoANewListOrStays) {
    keeper.populateCharacters({{.charId = "a", .name = "Moved"}});
    EXPECT_EQ(keeper.selectedCharacterIndex(), 0);
    // Neither an empty list nor a failed selection takes away the character that was selected.
    keeper.populateCharacters({});
    EXPECT_FALSE(keeper.selectCharacterByCharId("b"));
    EXPECT_EQ(keeper.name(), "Moved");

    keeper.clear();
    // With nothing selected there is no one to update, and time brings no energy either.
    keeper.updateSelectedCharacter({.energy = 5});
    EXPECT_EQ(energyAfter(60 * MINUTE), 0);
}

} // namespace
