#include "player/session/AccountSync.hpp"

#include "player/PlayerTest.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/RecordNames.hpp"

namespace {

using namespace AccountPart;

struct AccountSyncTest : PlayerTest {
    void logIn() {
        login.setLogin(loginOf("ann"));
        SelectedCharacterInformation::getInstance().populateCharacters({{.charId = "c"}});
        SelectedCharacterInformation::getInstance().selectCharacterByCharId("c");
        account.markFresh(PETS);
    }
    void refresh(int parts, AccountUse use = AccountUse::Show) {
        account.refresh(parts, use, [this] { ++refreshes; });
    }

    AccountSync& account = AccountSync::getInstance();
    int refreshes = 0;
};

TEST_F(AccountSyncTest, OnlyALostChangeIsInDoubt) {
    logIn();
    account.beginChange(ITEMS);
    EXPECT_FALSE(account.isOutdated(ITEMS)) << "its outcome may still come";
    account.endChange();
    refresh(ITEMS | PETS | SNACKS);
    EXPECT_EQ(service.reloads, (std::vector<int> {}));
    EXPECT_EQ(refreshes, 1);

    account.beginChange(ITEMS | SNACKS);
    account.loseChange();
    account.beginChange(PETS);
    account.endChange();
    refresh(ITEMS | PETS);
    service.answer();
    EXPECT_EQ(service.reloads, (std::vector {ITEMS}));
    EXPECT_EQ(refreshes, 2);
    EXPECT_TRUE(account.isOutdated(SNACKS));
}

TEST_F(AccountSyncTest, TheNoteIsOnTheDiskBeforeTheRequestLeaves) {
    inEarlierRun([&] {
        logIn();
        account.beginChange(PETS);
        std::fflush(nullptr);
        _exit(0); // The game is killed.
    });
    EXPECT_EQ(record(SHARED_OBJECT_SESSION_DATA)->get(StoredField::OUTDATED_PARTS).integerOr(0), PETS);
}

TEST_F(AccountSyncTest, EverybodyWhoWaitsIsToldOnceAlsoOfAFailure) {
    logIn();
    account.markOutdated(ITEMS | PETS);
    refresh(ITEMS);
    refresh(PETS);
    service.answer();
    EXPECT_EQ(refreshes, 0);
    service.loseConnection();
    EXPECT_EQ(refreshes, 2);
    EXPECT_FALSE(account.isOutdated(ITEMS));
    EXPECT_TRUE(account.isOutdated(PETS));

    refresh(PETS, AccountUse::Spend);
    service.answer();
    EXPECT_EQ(service.reloads, (std::vector {ITEMS, PETS, PETS}));
    EXPECT_EQ(refreshes, 3);
}

TEST_F(AccountSyncTest, AfterAFailureOnlyASaleAsksAgainWithinAMinute) {
    logIn();
    account.markOutdated(ITEMS);
    refresh(ITEMS);
    service.loseConnection();
    EXPECT_EQ(ErrorTracker::getInstance().errorCode(), ErrorCodes::SERVER_CONNECTION);

    pass(0.9 * MINUTE);
    refresh(ITEMS);
    EXPECT_EQ(service.reloads.size(), 1u);
    EXPECT_EQ(refreshes, 2);
    refresh(ITEMS, AccountUse::Spend);
    EXPECT_EQ(service.reloads.size(), 2u);
    service.refuse(1000);

    pass(MINUTE);
    refresh(ITEMS);
    EXPECT_EQ(service.reloads.size(), 3u);
}

TEST_F(AccountSyncTest, WithoutACharacterTheAccountItselfIsStillAskedFor) {
    login.setLogin(loginOf("ann"));
    account.markOutdated(ITEMS | PETS | SNACKS);
    EXPECT_FALSE(account.isOutdated(PETS | SNACKS));
    refresh(ITEMS | PETS | SNACKS);
    service.answer();
    EXPECT_EQ(service.reloads, (std::vector {ITEMS}));
    EXPECT_EQ(refreshes, 1);
}

TEST_F(AccountSyncTest, WhatBelongsToAnotherCharacterIsForgottenAlsoOnTheDevice) {
    logIn();
    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    pets.populatePets({{.petId = "p"}});
    pets.selectPetByPetId("p");
    SelectedCharacterInformation::getInstance().populateCharacters({{.charId = "c"}, {.charId = "d"}});
    SelectedCharacterInformation::getInstance().selectCharacterByCharId("d");

    EXPECT_FALSE(pets.hasPet());
    EXPECT_TRUE(account.isOutdated(PETS));
    const auto stored = record(SHARED_OBJECT_PLAYER_INFO);
    EXPECT_EQ(SharedObjectReader::getPetList(*stored)->size(), 0u);
    EXPECT_EQ(stored->get(StoredField::LAST_PET_ID).textOr(""), "");
}

} // namespace
