#include "screens/snacks/quickshops/BuyPowerUp.hpp"

#include "base/ErrorReporter.hpp"
#include "framework/GameStateManager.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/account/Login.hpp"
#include "screens/shop/CrownsBalanceDisplay.hpp"
#include "screens/shop/purchase/BuyPowerUpSaleDisplay.hpp"
#include "screens/shop/purchase/PurchaseDialogs.hpp"
#include "screens/shop/purchase/PurchaseRules.hpp"
#include "screens/snacks/quickshops/QuickShopRules.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/FittedText.hpp"
#include "widgets/Layout.hpp"

#include <optional>
#include <utility>

namespace {

/// The header keeps clear of the close button.
constexpr Rect HEADER_AREA {115, 68, 410, 34};
constexpr Rect DESCRIPTION_AREA {80, 98, 480, 70};
constexpr double OFFERS_TOP = 172;
constexpr Point BALANCE_MIDDLE {SCREEN_CENTER.x, 392};

std::optional<CrownShopItemData> lookUpProduct(const std::string& itemCode) {
    if (!ProjectSettings::getInstance().webCrownStoreAvailable) return std::nullopt;
    const CrownShopManager& catalogue = CrownShopManager::getInstance();
    auto product = findPowerUp(catalogue.getProductsInCategory(CROWN_SHOP_ID, CROWN_SHOP_CONSUMABLE), itemCode);
    if (!product) ErrorReporter::getInstance().reportWarning("BuyPowerUp: no product has the item code - " + itemCode);
    return product;
}

/// Fetches the catalogue when its last load has failed, so that the next opening finds the product.
void loadMissingCatalogue() {
    CrownShopManager& catalogue = CrownShopManager::getInstance();
    if (catalogue.hasLoadedInventory(CROWN_SHOP_ID)) return;
    if (LoginInformation::getInstance().loggedIn() && ProjectSettings::getInstance().webCrownStoreAvailable)
        catalogue.loadInventory(CROWN_SHOP_ID);
}

} // namespace

struct BuyPowerUp::View : ShopView {
    View(BuyPowerUp& screen, CrownShopItemData offered) : ShopView(screen), product(std::move(offered)) {}

    void addTexts() {
        const std::string header = "Buy " + product.name;
        fitInto(addParagraph(*this, header, {.size = 24, .bold = true}, HEADER_AREA.width), HEADER_AREA);
        TextField& description = addParagraph(*this, "", {.size = 18}, DESCRIPTION_AREA.width);
        fitMarkupInto(description, product.detailDescription, DESCRIPTION_AREA);
    }

    void addOffers(BuyPowerUp& screen) {
        auto& offers = add<PowerUpOffers>(buttons, product, [&screen](int units) { screen.checkPurchase(units); });
        centerX(offers);
        offers.setY(OFFERS_TOP);
    }

    void addBalance(BuyPowerUp& screen) {
        auto& balance = add<CrownsBalanceDisplay>(
            buttons, [this, &screen] { openCrownsPage(*this, [&screen] { screen.close(); }); });
        balance.setCrownsBalance(LoginInformation::getInstance().crowns());
        center(balance, BALANCE_MIDDLE);
    }

    const CrownShopItemData product;
};

BuyPowerUp::BuyPowerUp()
    : QuickShop(BUY_POWER_UP_STATE, {.width = 500, .height = 370, .isGold = true, .accountParts = AccountPart::ITEMS}) {
}

void BuyPowerUp::display(std::string_view init, bool quick) {
    if (!init.empty()) _itemCode = init;
    _shownStock = LoginInformation::getInstance().getInventoryItemCount(_itemCode);
    QuickShop::display(init, quick);
}

void BuyPowerUp::build(std::string_view) {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    if (!LoginInformation::getInstance().loggedIn()) {
        if (settings.hasWebServerConnection) {
            leaveForLogin();
        } else {
            refuse(settings.texts.message_noConnectionNoPowerUp);
        }
    } else if (_shownStock == 0 && LoginInformation::getInstance().getInventoryItemCount(_itemCode) > 0) {
        // The last purchase has succeeded after all.
        leaveNowFor(PREVIOUS_SCREEN);
    } else if (const std::optional<CrownShopItemData> product = lookUpProduct(_itemCode)) {
        makeView<View>(*this, *product);
    } else if (settings.webCrownStoreAvailable) {
        refuse(ErrorCodes::UNABLE_TO_INITIALIZE_MESSAGE);
    } else {
        refuse(settings.texts.announcementText_CrownShopDown);
    }
}

void BuyPowerUp::leaveForLogin() {
    GameStateManager::getInstance().registerOverlayAsPreviousState(*this, _itemCode);
    // Power-ups that were used while logged out belong to the stored account, so nobody else may log in.
    const bool isLocked = LoginInformation::getInstance().hasConsumedInventoryItems();
    leaveNowFor(LOGIN_STATE, isLocked ? LOGIN_LOCKED : "");
}

void BuyPowerUp::refuse(std::string_view reason) {
    const Action goBack = [this] {
        loadMissingCatalogue();
        goBackAtOnce();
    };
    DialogButton ok = okButton(goBack);
    ok.name = "okError";
    ok.closing = DialogClosing::AtOnce;
    if (!isBuilt()) makeView<ShopView>(*this);
    viewAs().question = ask(reason, {ok}, goBack);
    setVisible(false);
}

void BuyPowerUp::leaveForErrorScreen() {
    const ErrorTracker& error = ErrorTracker::getInstance();
    // By its code alone, a failure in transport would log the player out and end the fight that waits under the shop.
    if (ErrorCodes::isTransportError(error.errorCode()) && !error.overrideErrorHandling) {
        refuse(error.errorMessage());
    } else {
        QuickShop::leaveForErrorScreen();
    }
}

void BuyPowerUp::opened() {
    // Without a product only the notice is shown.
    if (!visible()) return;
    showBalanceCaption();
    // The service must know of every use first, or its stock would be too high.
    const auto uploaded = [this](bool success, int code, const std::string& message) {
        if (success) {
            fetchBalance();
        } else {
            leaveWithError(code, message);
        }
    };
    LoginInformation::getInstance().processConsumedItemList(viewAs().whileActive(uploaded));
}

void BuyPowerUp::balanceFetched() {
    // The answer has also brought the stock, on which the offers depend.
    View& view = viewAs<View>();
    view.addTexts();
    view.addOffers(*this);
    view.addBalance(*this);
    showForm();
}

void BuyPowerUp::pricesOutdated(std::string_view notice) {
    const auto reloaded = [this, notice = std::string(notice)] {
        showForm();
        viewAs().question = showNotice(notice, [this] { leaveFor(BUY_POWER_UP_STATE, _itemCode); });
    };
    CrownShopManager& catalogue = CrownShopManager::getInstance();
    viewAs<View>().lookup.listenTo(catalogue, {.complete = reloaded});
    catalogue.loadInventory(CROWN_SHOP_ID);
}

void BuyPowerUp::checkPurchase(int units) {
    View& view = viewAs<View>();
    if (canAfford(LoginInformation::getInstance().crowns(), view.product.salePrice, units)) {
        const std::string question = purchaseQuestion(view.product.name, view.product.salePrice, units);
        confirmPurchase(view, question, [this, units] { buy(units); });
    } else {
        showNotEnoughCrowns(view, [this] { close(); });
    }
}

void BuyPowerUp::buy(int units) {
    const CrownShopItemData& product = viewAs<View>().product;
    const auto bought = [this, name = product.name] {
        BrackleRequester::reportAnalytics("Purchase/" + name);
        leaveFor(PREVIOUS_SCREEN);
    };
    BrackleRequester::makeBuyCrownShopItemCall(
        product.productId, product.saleId, wholeCrowns(product.salePrice),
        beginPurchase<BuyCrownShopItemReceiver>(bought), units);
}

void BuyPowerUp::goBackAtOnce() {
    leaveFor(PREVIOUS_SCREEN);
    remove(true);
}

void BuyPowerUp::close() {
    _itemCode.clear();
    goBackAtOnce();
}
