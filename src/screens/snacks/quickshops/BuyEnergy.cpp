#include "screens/snacks/quickshops/BuyEnergy.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/AccountSync.hpp"
#include "screens/shop/purchase/PurchaseDialogs.hpp"
#include "screens/shop/purchase/PurchaseRules.hpp"
#include "screens/snacks/PanelHeader.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double TEXT_WIDTH = 555;
constexpr Point PROMO_MIDDLE {SCREEN_CENTER.x, 112};
constexpr double ROWS_TOP = 176;
/// The rows move up to make room for the message.
constexpr double ROWS_TOP_ABOVE_MESSAGE = 151;
constexpr double ROW_PITCH = 52;
constexpr TextStyle ENERGY_MESSAGE_STYLE {.size = 18, .bold = true, .rgb = ERROR_TEXT_RGB};
constexpr Point MESSAGE_MIDDLE {SCREEN_CENTER.x, 280};
constexpr Point ENERGY_BUTTON_MIDDLE {SCREEN_CENTER.x, 342};
constexpr Point ADD_CROWNS_MIDDLE {SCREEN_CENTER.x, 406};

} // namespace

struct BuyEnergy::View : FormView {
    explicit View(BuyEnergy& screen)
        : FormView(screen, "buyEnergy_addCrowns"),
          buyButton(buttons.add(
              *this, "buyEnergy_buy", 132, 54, [&screen] { screen.checkSubmit(); }, {.timing = TapTiming::Delayed})) {
        const ProjectSettings& settings = ProjectSettings::getInstance();
        addPanelHeader(*this, artLibrary().headerRefillEnergy());
        center(addParagraph(*this, settings.texts.promoText_refillEnergy, {.size = 18}, TEXT_WIDTH), PROMO_MIDDLE);
        centerX(balance);
        price.setX(balance.x());
        showMessage("");
        center(buyButton, ENERGY_BUTTON_MIDDLE);
        buyButton.setVisible(settings.gamePurchasingAvailable);
        center(addCrowns, ADD_CROWNS_MIDDLE);
        addShopClosedSign(ENERGY_BUTTON_MIDDLE);
    }

    void showPrices() override {
        elixir = offerFor(PRODUCT_ENERGY_ELIXER);
        price.setText(priceText(elixir));
        if (elixir) return;
        buyButton.setVisible(false);
        addCrowns.setVisible(false);
        showMessage(ProjectSettings::getInstance().texts.message_noCrownsPrice);
    }

    void showMessage(std::string_view text) {
        message.setText(text);
        center(message, MESSAGE_MIDDLE);
        balance.setY(text.empty() ? ROWS_TOP : ROWS_TOP_ABOVE_MESSAGE);
        price.setY(balance.y() + ROW_PITCH);
    }

    IButton& buyButton;
    CrownsField& price = add<CrownsField>(artLibrary().fieldBackgroundEnergyCost(), "price");
    TextField& message = addParagraph(*this, "", ENERGY_MESSAGE_STYLE, TEXT_WIDTH);
    /// The offer as the player sees it.
    std::optional<ItemData> elixir;
};

BuyEnergy::BuyEnergy() : PriceListShop(BUY_ENERGY_STATE, AccountPart::ITEMS | AccountPart::PETS) {}

void BuyEnergy::display(std::string_view init, bool quick) {
    _shownEnergy = SelectedCharacterInformation::getInstance().energy();
    // The service may have more, from a purchase whose answer was lost or from a game that was broken off.
    AccountSync::getInstance().markOutdated(AccountPart::PETS);
    PriceListShop::display(init, quick);
}

void BuyEnergy::build(std::string_view) {
    if (hasFoundEnergy()) {
        leaveNowFor(PREVIOUS_SCREEN);
    } else {
        makeView<View>(*this);
    }
}

bool BuyEnergy::hasFoundEnergy() const {
    const SelectedCharacterInformation& character = SelectedCharacterInformation::getInstance();
    const int mapCost = SelectedPetInformation::getInstance().mapEnergyCost();
    // Who could have played on came for a full refill.
    const int wanted = _shownEnergy < mapCost ? mapCost : character.maxEnergy();
    return _shownEnergy < wanted && character.energy() >= wanted;
}

void BuyEnergy::checkSubmit() {
    View& view = viewAs<View>();
    if (!view.elixir) return;
    const ItemData elixir = *view.elixir;
    if (!canPay(elixir)) {
        view.showMessage(ProjectSettings::getInstance().texts.notEnoughCrownsText);
        return;
    }
    view.showMessage("");
    const std::string question = confirmationText("an Energy Elixir", elixir.price);
    confirmPurchase(view, question, [this, elixir] { buy(elixir); });
}

void BuyEnergy::buy(const ItemData& elixir) {
    const auto bought = [this] {
        BrackleRequester::reportAnalytics("Purchase/Energy");
        leaveFor(PREVIOUS_SCREEN);
    };
    BrackleRequester::makeBuyEnergyCall(elixir.price, elixir.saleId, beginPurchase<BuyEnergyReceiver>(bought));
}
