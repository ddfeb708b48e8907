#include "../RunningGame.hpp"
#include "EditedService.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "service/receivers/LoginReceiver.hpp"
#include "settings/ItemCodes.hpp"

#include <algorithm>
#include <ostream>

// Crowns are the player's money. These promises hold wherever they can be spent.
namespace {

struct Purchase {
    std::string name;
    std::string_view screen;
    std::string_view init;
    /// The card that opens the detail panel. It is empty in a quick shop.
    std::string card;
    std::string button;
    std::string call;
    int price;
};

// GoogleTest finds this by argument-dependent lookup, so it has to stay in the namespace of
// Purchase.
void PrintTo(const Purchase& purchase, std::ostream* out) {
    *out << purchase.name;
}

const Purchase PURCHASES[] {
    {"MapPack", SHOP_STATE, "", "MW-WORLD-ZE", "buy", "buyCrownShopItem", 900},
    {"SnackPack", SHOP_STATE, CROWN_SHOP_PETS, "240089", "buy", "buyPetSnackPack", 500},
    {"QuickEnergy", BUY_ENERGY_STATE, "", "", "buyEnergy_buy", "buyEnergyElixir", 250},
    {"QuickSnackPack", BUY_SNACKS_STATE, "", "", "megaSnackPack", "buyPetSnackPack", 500},
    {"QuickPowerUps", BUY_POWER_UP_STATE, PURCHASED_CONTENT_GRUB_SHIELD, "", "buyMax/buy", "buyCrownShopItem", 350},
};

class PurchaseSafety : public testing::TestWithParam<Purchase> {
protected:
    static constexpr int CROWNS = 10'000;

    // The login and the catalogue each settle before the next step. The final confirmation is
    // turned off before the shop opens, so that one tap on the button buys with no question in
    // between.
    void openShop() {
        BrackleRequester::makeLoginCall("demo", "biscuits", std::make_shared<LoginReceiver>());
        game.settle();
        CrownShopManager::getInstance().loadInventory(CROWN_SHOP_ID);
        game.settle();
        ProjectSettings::getInstance().crownsPurchaseFinalConfirmation = false;
        game.open(purchase.screen, purchase.init);
        if (!purchase.card.empty()) game.tap(purchase.card);
    }

    std::ptrdiff_t purchaseCalls() const {
        return std::ranges::count(service.standIn.calls(), purchase.call, &standin::LoggedCall::name);
    }

    Point placeOf(const std::string& name) { return game.contents().findTarget(name, game.device.pointers()).middle; }

    // Both taps go to one fixed place that the caller looks up beforehand, since the first tap may
    // already take the button away.
    void doubleTap(Point place) {
        for (int tap = 0; tap < 2; ++tap) {
            game.device.pointers().press(Pointers::MOUSE, place);
            game.device.pointers().release(Pointers::MOUSE, place);
            game.device.run(150);
        }
        game.settle();
    }

    const Purchase& purchase = GetParam();
    EditedService service;
    // Takes its options and switches from `service`, so it must be declared after it; it is then
    // also destroyed first.
    RunningGame game {service.options, service.switches()};
};

} // namespace

TEST_P(PurchaseSafety, ADoubleTapPaysOnce) {
    service.standIn.order({"energy", "0"});
    openShop();
    const std::ptrdiff_t callsBefore = purchaseCalls();
    doubleTap(placeOf(purchase.button));
    EXPECT_EQ(purchaseCalls(), callsBefore + 1);
    // For the map pack this is 10,000 - 900 = 9,100; a second payment would leave 8,200.
    EXPECT_EQ(LoginInformation::getInstance().crowns(), CROWNS - purchase.price);
}

TEST_P(PurchaseSafety, AnAnswerThatConfirmsNothingIsNoSuccess) {
    const std::vector<std::string> faults[] {
        {"empty"}, {"broken"}, {"half"}, {"foreign-csid"}, {"fail"}, {"http", "500"}, {"code", "9999"}, {"silent"},
    };
    for (std::vector<std::string> order : faults) {
        SCOPED_TRACE(order.front());
        service.standIn.order({"item", std::string(PURCHASED_CONTENT_GRUB_SHIELD), "3"});
        service.standIn.order({"item", "MW-WORLD-ZE", "0"});
        openShop();
        // For the map pack, {"http", "500"} becomes {"buyCrownShopItem", "http", "500", "once"}.
        // The loop variable is a copy, so the table of faults stays as it is.
        order.insert(order.begin(), purchase.call);
        order.push_back("once");
        service.standIn.order(order);
        game.tap(purchase.button);
        // The shop over a fight tells of a lost connection itself, and everything else leads to the error screen.
        ASSERT_TRUE(game.runUntil([this] { return game.has("error_menu") || game.has("okError"); })) << game.screen();
        game.settle();
        // Leaves by whichever button the error offers, so that the next fault starts with a new
        // login and a newly opened shop.
        game.tap(game.has("okError") ? "okError" : "error_menu");
        game.settle();
    }
}

INSTANTIATE_TEST_SUITE_P(EveryShop, PurchaseSafety, testing::ValuesIn(PURCHASES));
