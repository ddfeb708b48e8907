/*
 * Checks the way of a used item from the inventory into a queue, to the service and out of the
 * queue. Using an item lowers the stock at once and queues the use for its owner; an upload sends
 * what is queued, and the test then answers, refuses or loses the connection. A use leaves the
 * queue once it is answered or rejected for good. After a lost connection the next upload first
 * refreshes the inventory, to judge by the stock whether the report was booked.
 */
#include "player/items/UsedItems.hpp"

#include "player/PlayerTest.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"

namespace {

using Texts = std::vector<std::string>;

struct UsedItemsTest : PlayerTest {
    void upload(const std::string& caller = "") {
        // The caller is copied, because the service may answer long after this method has
        // returned.
        login.processConsumedItemList([this, caller](bool success, int code, const std::string& message) {
            outcomes.push_back(caller + (success ? "ok" : std::to_string(code) + " " + message));
        });
    }

    Texts outcomes;
};

TEST_F(UsedItemsTest, ItemsUsedWithoutALoginAreChargedAtTheNextOneEvenAfterARestart) {
    inEarlierRun([&] {
        login.setLogin(loginOf("ann"));
        // The session ends, but the stock and the uses that follow still belong to ann.
        login.clearLogin();
        SelectedCharacterInformation::getInstance().populateCharacters({{.charId = "c", .energy = 9}});
        SelectedCharacterInformation::getInstance().selectCharacterByCharId("c");
        SelectedPetInformation::getInstance().populatePets({{.petId = "p", .petClass = "ice", .exp = 20, .level = 3}});
        SelectedPetInformation::getInstance().selectPetByPetId("p");
        login.consumeInventoryItem("SHIELD", {"map", 2, 4, 0, 7, 150, 80});
        // The only shield is gone already, so this call queues nothing: a single use is expected
        // below.
        login.consumeInventoryItem("SHIELD");
    });

    login.restoreLoggedOutData();
    EXPECT_FALSE(login.hasInventoryItem("SHIELD"));
    // Without a login this succeeds at once and sends nothing; the use stays queued.
    upload();
    EXPECT_EQ(outcomes, Texts {"ok"});
    EXPECT_TRUE(service.uploads.empty());

    login.setLogin(loginOf("ann"));
    upload();
    // The character's energy of 9 and the pet's values were noted when the item was used. This
    // process has loaded neither of them.
    const ConsumeItemInformation use {"SHIELD", "c", "p", 9, "map", 20, 2, 4, 0, 1, 7, 150, "ice", 3, 80, 0, "ann"};
    EXPECT_EQ(service.uploads.at(0), std::vector {use});
}

TEST_F(UsedItemsTest, AUsedItemIsChargedToItsOwnerAndToNobodyElse) {
    login.setLogin(loginOf("ann"));
    login.consumeInventoryItem("BOMB");
    upload();
    service.loseConnection();
    login.clearLogin();
    login.consumeInventoryItem("SHIELD");

    login.setLogin(loginOf("bob"));
    // Bob's stock is untouched by ann's uses, and his upload holds his own bomb alone.
    EXPECT_EQ(login.getInventoryItemCount("BOMB"), 3);
    EXPECT_FALSE(login.hasConsumedInventoryItems());
    login.consumeInventoryItem("BOMB");
    upload();
    ASSERT_EQ(service.uploads.back().size(), 1u);
    service.answer();

    login.setLogin(loginOf("ann"));
    // The login brings three bombs and a shield again; the uses still queued for ann are taken
    // off, which leaves two and none.
    EXPECT_EQ(login.getInventoryItemCount("BOMB"), 2);
    EXPECT_FALSE(login.hasInventoryItem("SHIELD"));
    upload();
    EXPECT_EQ(service.uploads.back().size(), 2u);
}

TEST_F(UsedItemsTest, NothingIsSentAgainWhileNobodyKnowsWhetherItWasBooked) {
    login.setLogin(loginOf("ann"));
    login.consumeInventoryItem("BOMB");
    upload();
    service.loseConnection();
    // Without a fresh stock it stays unknown whether the bomb was booked, so the upload fails with
    // a code of its own and the use is kept.
    upload(); // The refresh brings no inventory.
    EXPECT_EQ(service.uploads.size(), 1u);
    EXPECT_EQ(outcomes.back().substr(0, 4), "5200");
    EXPECT_TRUE(login.hasConsumedInventoryItems());
}

TEST_F(UsedItemsTest, AFailedUploadKeepsTheQueueUnlessTheServiceRejectsItForGood) {
    // Still three bombs, as before the use: the lost report was not booked and may be repeated.
    service.inventory = {{.sku = "BOMB", .quantity = 3}};
    login.setLogin(loginOf("ann"));
    login.consumeInventoryItem("BOMB");
    upload();
    service.loseConnection();
    upload();
    // This refusal keeps the use, so the next upload carries two.
    service.refuse(6000);
    login.consumeInventoryItem("BOMB");
    upload();
    // This code rejects the uses for good: the queue is emptied and the caller is told of success.
    service.refuse(6207);

    EXPECT_EQ(outcomes, (Texts {"2032 Offline.", "6000 No.", "ok"}));
    EXPECT_EQ(service.uploads.at(2).size(), 2u);
    EXPECT_EQ(service.uploads.at(2).at(0).mapId, "null");
    // Reads the stored data again, to show that the queue was emptied there as well.
    login.restoreLoggedOutData();
    EXPECT_FALSE(login.hasConsumedInventoryItems());
}

TEST_F(UsedItemsTest, NoUseIsChargedTwiceOrDroppedUnsent) {
    service.inventory = {{.sku = "SHIELD", .quantity = 1}};
    login.setLogin(loginOf("ann"));
    login.consumeInventoryItem("BOMB");
    upload("first ");
    login.consumeInventoryItem("SHIELD");
    // A report is under way, so this sends nothing. The caller waits for the same answer, while
    // the shield stays queued for the next upload.
    upload("second ");
    EXPECT_EQ(service.uploads.size(), 1u);
    service.answer();
    EXPECT_EQ(outcomes, (Texts {"first ok", "second ok"}));

    upload();
    service.waiting = nullptr; // A screen cancels the request.
    // The refresh still shows one shield, so the cancelled report counts as not booked and is sent
    // again.
    upload();
    ASSERT_EQ(service.uploads.size(), 3u);
    ASSERT_EQ(service.uploads[2].size(), 1u);
    EXPECT_EQ(service.uploads[2][0].sku, "SHIELD");
    service.answer();
    EXPECT_FALSE(login.hasConsumedInventoryItems());
}

TEST_F(UsedItemsTest, AReportWithoutAnAnswerIsRepeatedOnlyIfTheStockIsUnchanged) {
    struct Case {
        const char* name;
        int bombsAtService;
        int shieldsAtService;
        std::size_t usesToSend;
        int bombsLeft;
    };
    // Of three bombs and one shield, a bomb and the shield are in the report. Another bomb is used after it.
    const Case cases[] {
        {"booked", 2, 0, 1, 1},
        {"not booked", 3, 1, 3, 1},
        {"booked, and bombs bought elsewhere", 7, 0, 1, 6},
        {"booked, and both bought elsewhere", 7, 4, 1, 6},
        // The uses in the report stay uncharged, since they may have been booked.
        {"not booked, and bombs bought elsewhere", 8, 1, 1, 7},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        // Sets the stock back to three bombs and one shield for each case.
        login.setLogin(loginOf("ann"));
        login.consumeInventoryItem("BOMB");
        login.consumeInventoryItem("SHIELD");
        upload();
        service.loseConnection();
        login.consumeInventoryItem("BOMB");

        service.inventory = {
            {.sku = "BOMB", .quantity = one.bombsAtService}, {.sku = "SHIELD", .quantity = one.shieldsAtService}};
        upload();
        // A stock of 2 and 0 is what booking would leave: only the later bomb is sent, and 2 - 1 =
        // 1 is left. With 3 and 1 nothing has changed, so all three uses go out and 3 - 2 = 1.
        // With 8 and 1 it cannot be told, so again only the later bomb is sent, and 8 - 1 = 7.
        EXPECT_EQ(service.uploads.back().size(), one.usesToSend);
        EXPECT_EQ(login.getInventoryItemCount("BOMB"), one.bombsLeft);
        service.answer();
        EXPECT_FALSE(login.hasConsumedInventoryItems());
    }
}

TEST_F(UsedItemsTest, AnInventoryFromTheServiceDoesNotBringBackAnUnsentUse) {
    login.setLogin(loginOf("ann"));
    login.consumeInventoryItem("BOMB");
    // This list does not know of the unsent bomb, so the use is taken off: 3 - 1 = 2.
    login.updateInventory({{.sku = "BOMB", .quantity = 3}});
    EXPECT_EQ(login.getInventoryItemCount("BOMB"), 2);

    upload();
    login.updateInventory({{.sku = "BOMB", .quantity = 2}});
    EXPECT_EQ(login.getInventoryItemCount("BOMB"), 2) << "the answer to the upload has counted the use";
}

} // namespace
