/*
 * Plays the quick shops for energy, snacks and power-ups in awkward moments: an expired session,
 * two taps at once, missing prices, a closed shop and a guest. Prices, login and settings live in
 * shared instances, so the tests change those and then open a shop to see what it makes of them.
 */
#include "player/items/AvailableItemInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/RunningGame.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "widgets/dialog/DialogPopup.hpp"

namespace {

class QuickShop : public testing::Test {
protected:
    // The member `game` is built before this body runs, so the login is set in a game that already
    // exists.
    QuickShop() { logIn(); }

    static void logIn() { LoginInformation::getInstance().setLogin({.sessionId = "1", .clientSessionId = "2"}); }

    /// Replaces the price list after it has been loaded, so that the next opening takes it as it is.
    static void setPrices(std::vector<ItemData> items) {
        AvailableItemInformation::getInstance().loadItems();
        AvailableItemInformation::getInstance().populateItems(std::move(items));
    }

    // Presses and releases without running the game afterwards, so that a test can do something
    // else before the tap has taken effect.
    void tapWithoutWaiting(const std::string& name) {
        const Point place = game.contents().findTarget(name, game.device.pointers()).middle;
        game.device.pointers().press(Pointers::MOUSE, place);
        game.device.pointers().release(Pointers::MOUSE, place);
    }

    static void expireSession() {
        // The current screen is handed out as const, hence the cast. The screen must be one that
        // handles session errors, or the cast to a reference throws.
        auto* screen = const_cast<AbstractGameState*>(GameStateManager::getInstance().currentState());
        dynamic_cast<IBrackleGameState&>(*screen).handleGameSessionExpired(ErrorCodes::SESSION_EXPIRED, "Time is up");
    }

    RunningGame game;
};

TEST_F(QuickShop, TheEndOfTheSessionTakesTheOpenQuestionAway) {
    game.open(BUY_ENERGY_STATE);
    game.tap("buyEnergy_buy");
    ASSERT_TRUE(game.has("yes"));
    expireSession();
    game.settle();
    EXPECT_FALSE(DialogPopup::getInstance().open());
    EXPECT_TRUE(game.says("Time is up", "errorMessage"));
}

// With the confirmation off, a leftover tap would buy as soon as the shop opens again and lead to
// the reveal screen. Staying on the shop therefore proves that the tap was forgotten.
TEST_F(QuickShop, ATapThatWasCutShortBuysNothingAtTheNextOpening) {
    ProjectSettings::getInstance().crownsPurchaseFinalConfirmation = false;
    game.open(BUY_SNACKS_STATE);
    tapWithoutWaiting("snackPack");
    expireSession();
    game.settle();
    game.tap("error_menu");
    game.settle();
    logIn();
    game.open(BUY_SNACKS_STATE);
    game.settle();
    EXPECT_EQ(game.screen(), BUY_SNACKS_STATE);

    game.tap("snackPack");
    EXPECT_EQ(game.screen(), REVEAL_SNACK_PACK_STATE) << "a real tap buys without a question";
}

// The first tap has had no time to act when the second arrives, and the question must name the
// second pack.
TEST_F(QuickShop, OfTwoPacksTappedAtOnceTheLaterCounts) {
    game.open(BUY_SNACKS_STATE);
    tapWithoutWaiting("megaSnackPack");
    game.tap("snackPack");
    EXPECT_TRUE(game.says("buy a Snack Pack for"));
}

// A price of 0 and a missing entry count alike: the energy is listed at 0, while the mega pack is
// not listed at all. The ordinary pack at 1 crown can still be bought.
TEST_F(QuickShop, WhatHasNoPriceCannotBeBought) {
    setPrices({
        {.templateId = std::string(PRODUCT_ENERGY_ELIXER), .price = 0},
        {.templateId = std::string(PRODUCT_SNACK_PACK), .price = 1},
    });
    game.open(BUY_ENERGY_STATE);
    EXPECT_TRUE(game.says("Unavailable", "price"));
    EXPECT_TRUE(game.says(ProjectSettings::getInstance().texts.message_noCrownsPrice));
    EXPECT_FALSE(game.has("buyEnergy_buy"));
    EXPECT_FALSE(game.has("buyEnergy_addCrowns"));
    game.tap("close");

    game.open(BUY_SNACKS_STATE);
    game.tap("megaSnackPack");
    EXPECT_TRUE(game.says("Unavailable", "megaSnackPack"));
    EXPECT_FALSE(game.has("yes"));
    game.tap("snackPack");
    EXPECT_TRUE(game.has("yes"));
}

TEST_F(QuickShop, AClosedCrownsShopSellsNoPowerUps) {
    ProjectSettings& settings = ProjectSettings::getInstance();
    CrownShopManager::getInstance().loadInventory(CROWN_SHOP_ID);
    game.open(BUY_POWER_UP_STATE, PURCHASED_CONTENT_GRUB_SHIELD);
    EXPECT_TRUE(game.has("buyOne"));
    game.tap("close");

    // The inventory is already loaded and the shop has just sold from it, so this setting alone
    // makes the difference at the next opening.
    settings.webCrownStoreAvailable = false;
    game.open(BUY_POWER_UP_STATE, PURCHASED_CONTENT_GRUB_SHIELD);
    EXPECT_FALSE(game.has("buyOne"));
    EXPECT_TRUE(game.says(settings.texts.announcementText_CrownShopDown));
    game.tap("okError");
    EXPECT_EQ(game.screen(), TITLE_STATE);
}

// Has no fixture because nobody may be logged in here. The one shield is used up again, so its
// quantity is 0, but having used it is enough to lock the user name.
TEST(BuyPowerUp, AGuestWhoHasUsedPowerUpsCanLogInOnlyAsTheirOwner) {
    RunningGame game;
    LoginInformation& login = LoginInformation::getInstance();
    login.setUserName("merle");
    login.updateInventory({{.sku = std::string(PURCHASED_CONTENT_GRUB_SHIELD), .quantity = 1}});
    login.consumeInventoryItem(PURCHASED_CONTENT_GRUB_SHIELD);
    game.open(BUY_POWER_UP_STATE, PURCHASED_CONTENT_GRUB_SHIELD);
    EXPECT_TRUE(game.has("usernameLocked"));
}

} // namespace
