/*
 * Taps the power-up buttons during a battle and follows each use into the inventory, the recorded
 * callbacks, the shop or the upload. The fixture registers fake screens before it starts the
 * battle, and hold() has to run before a test taps a button, because it fills the inventory and
 * sets up the buttons. The fakes only remember what they were given, so a test can read afterwards
 * which item the shop was opened for or what was sent.
 */
#include "hud/HudFixture.hpp"

#include "framework/GameStateManager.hpp"
#include "player/session/IPlayerService.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ScreenNames.hpp"

namespace {

const std::string BOMB {PURCHASED_CONTENT_INSTANT_BOMB};
const std::string SHIELD {PURCHASED_CONTENT_GRUB_SHIELD};
const std::string UPGRADE {PURCHASED_CONTENT_INSTANT_UPGRADE};

struct FakeScreen : AbstractGameState {
    FakeScreen(std::string_view name, bool isOverlay) {
        _stateName = name;
        _isOverlay = isOverlay;
        _frameRate = 30;
    }
    // The shop receives the code of the wanted item here. An empty string therefore means that it
    // was not opened.
    void display(std::string_view init, bool) override { shown = init; }
    void pause(bool, std::string_view) override {}
    void update(double) override {}
    std::string shown;
};

// It is the current service exactly as long as it lives, so no pointer to it stays behind after
// the test. None of its methods calls the Done it gets, so nothing that waits for an answer goes
// on.
struct FakeService : IPlayerService {
    FakeService() { setCurrent(this); }
    ~FakeService() override { setCurrent(nullptr); }
    // A later upload replaces an earlier one.
    void uploadUsedItems(const std::vector<ConsumeItemInformation>& sent, Done) override { uses = sent; }
    void refreshInventory(Done) override {}
    void logout() override {}
    void checkSession(Done) override {}
    bool isUploadingUsedItems() const override { return false; }
    void reload(int, Done) override {}
    void loadPrices(Done) override {}
    std::vector<ConsumeItemInformation> uses;
};

struct PowerUps : HudFixture {
    PowerUps() {
        GameStateManager& screens = GameStateManager::getInstance();
        screens.setStage(stage);
        screens.addState(std::make_shared<FakeScreen>(GAME_STATE, false));
        screens.addState(shop);
        screens.initializeState(GAME_STATE);
        battle.start();
    }

    // Gives the player the same number of each item. The inventory comes first, since the buttons
    // are set up from it.
    void hold(int count) {
        player.updateInventory(
            {{.sku = BOMB, .quantity = count},
             {.sku = SHIELD, .quantity = count},
             {.sku = UPGRADE, .quantity = count}});
        ui.initPowerUps(true);
    }

    LoginInformation& player = LoginInformation::getInstance();
    // Member initialisers run before the constructor's body, so the shop exists when it is added
    // there.
    std::shared_ptr<FakeScreen> shop = std::make_shared<FakeScreen>(BUY_POWER_UP_STATE, true);
};

TEST_F(PowerUps, StandWhereTheTutorialPointsAlsoUnderTheGaugesCallout) {
    ui.activateHelperText(corner(tile(8, 8)));
    hold(1);
    EXPECT_EQ(areaNamed("instantBomb").x, 57);
    EXPECT_EQ(areaNamed("grubShield").x, 119);
    EXPECT_EQ(areaNamed("instantUpgrade").x, 183);
}

TEST_F(PowerUps, CoolDownForAMinuteOfPlayAtAnyStep) {
    hold(20);
    // Each pair makes the same 1806 units of play, as in 903 * 2 or 2408 * 0.75. That is a little
    // over the 1800 of a minute at 30 units a second.
    const struct {
        double dt;
        int updates;
    } cases[] {{1, 1806}, {2, 903}, {0.75, 2408}};
    for (const auto& [dt, updates] : cases) {
        SCOPED_TRACE(dt);
        tap("grubShield");
        ui.pause(true);
        // These updates must not count towards the cooldown, because the game is paused.
        update(50, dt);
        ui.pause(false);
        // The result is dropped on purpose. Sounds from before must not be counted with the one
        // that ends the cooldown.
        soundsHeard();
        update(updates - 1, dt);
        // One update before the end the button still takes the tap but does not use a shield. The
        // only call on record is the one from the start of this round.
        EXPECT_TRUE(tap("grubShield"));
        EXPECT_EQ(takeCalls(), Calls {"shield"});
        update(1, dt);
        EXPECT_FALSE(shows("cooldown"));
        EXPECT_EQ(soundsHeard(), 1);
    }
    // Three rounds used one shield each, and the taps during the cooldowns used none.
    EXPECT_EQ(player.getInventoryItemCount(SHIELD), 17);
}

TEST_F(PowerUps, AnEmptyButtonOpensTheShopEvenDuringItsCooldown) {
    hold(1);
    tap("grubShield");
    // The only shield is gone, so the plus and the cooldown are on show together. The next tap has
    // to follow the plus.
    EXPECT_TRUE(shows("plus") && shows("cooldown"));
    EXPECT_EQ(shop->shown, "");
    tap("grubShield");
    EXPECT_EQ(shop->shown, SHIELD);
}

TEST_F(PowerUps, AnItemThatHasLeftTheInventoryHasNoEffect) {
    hold(1);
    // The buttons are not set up again after this change, so the tap has to look at the inventory
    // itself. It finds no bomb and opens the shop instead of attacking.
    player.updateInventory({});
    tap("instantBomb");
    EXPECT_FALSE(battle.superAttack().isRunning());
    EXPECT_EQ(shop->shown, BOMB);
}

TEST_F(PowerUps, TheBombIsKeptDuringAnAttackAndWithoutACallback) {
    hold(2);
    // The first tap finds no callback, and the second comes during an attack that did not start
    // from the button. Neither may cost a bomb.
    const auto callback = std::exchange(ui.megabombCallback, nullptr);
    tap("instantBomb");
    ui.megabombCallback = callback;
    battle.fireBomb(1);
    tap("instantBomb");
    EXPECT_EQ(player.getInventoryItemCount(BOMB), 2);

    // Once the attack has run its full length, the same tap works and takes the stock from 2 to 1.
    play(ProjectSettings::megabombDuration());
    tap("instantBomb");
    EXPECT_EQ(calls, Calls {"bomb 0.5"});
    EXPECT_EQ(player.getInventoryItemCount(BOMB), 1);
    EXPECT_TRUE(battle.superAttack().isRunning());
}

TEST_F(PowerUps, TheUpgradeIsRecordedWithTheStateOfPlayOnlyOnceAGuardianRose) {
    FakeService service;
    player.setLogin({});
    hold(2);
    battle.placePet({.school = School::Ice, .level = 1}, tile(14, 9));
    // A quarter of the cooldown is what makes the upload report 25 percent below.
    play(battle.map().superCooldown() / 4);
    // A tap only announces the upgrade. Both taps reach the callback, and still nothing is
    // consumed.
    tap("instantUpgrade");
    tap("instantUpgrade");
    EXPECT_EQ(calls, (Calls {"instantUpgrade", "instantUpgrade"}));
    EXPECT_FALSE(player.hasConsumedInventoryItems());

    // The upgrade comes before the record, so the upload carries the level after it, 2 instead of
    // 1.
    battle.instantUpgrade(tile(14, 9));
    ui.consumeInstantUpgrade();
    player.processConsumedItemList([](bool, int, const std::string&) {});
    ASSERT_EQ(service.uses.size(), 1U);
    const ConsumeItemInformation& use = service.uses.front();
    EXPECT_EQ(use.sku, UPGRADE);
    EXPECT_EQ(use.mapId, "MAP-QA-001");
    EXPECT_EQ(use.petUpgradeLevel, 2);
    EXPECT_EQ(use.foodRemaining, 10);
    EXPECT_EQ(use.silver, battle.silver());
    EXPECT_EQ(use.thistlewickPctFull, 25);
}

TEST_F(PowerUps, TheBadgeShowsAFullStockAndAPlusOnlyWhereItShould) {
    const struct {
        int quantity;
        int maximum;
        bool offersPlus;
        bool showsFull;
        bool showsPlus;
    } cases[] {
        {5, 5, true, true, false},   {4, 5, true, false, false}, {9, -1, true, false, false},
        {0, 5, false, false, false}, {0, 0, true, false, true},
    };
    // One badge goes through all rows, so a mark left over from the row before would show up as a
    // failure.
    PowerUpDisplayCounter badge(1, 1);
    for (const auto& one : cases) {
        SCOPED_TRACE(toText(one.quantity) + " of " + toText(one.maximum));
        badge.setMaxQuantity(one.maximum);
        badge.setQuantity(one.quantity);
        badge.setShowPlusButtonOnEmpty(one.offersPlus);
        EXPECT_EQ(findShown(badge, "fullStock") != nullptr, one.showsFull);
        EXPECT_EQ(findShown(badge, "plus") != nullptr, one.showsPlus);
    }
}

} // namespace
