#include "screens/shop/CrownShop.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "downloads/DLCLoader.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "framework/GameStateManager.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/shop/ShopForm.hpp"
#include "screens/shop/Stall.hpp"
#include "screens/shop/purchase/ConsumableDetailDisplay.hpp"
#include "screens/shop/purchase/ItemDetailDisplay.hpp"
#include "screens/shop/purchase/PurchaseDialogs.hpp"
#include "screens/shop/purchase/PurchaseRules.hpp"
#include "service/ContentLoad.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RefusalCodes.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"
#include "widgets/buttons/VectorCopyButton.hpp"
#include "widgets/panels/LoadingDisplay.hpp"

#include <algorithm>
#include <utility>

namespace {

constexpr Point PANEL_PLACE {15, 35};
constexpr Point SHOP_CLOSE_MIDDLE {601, 59};
constexpr double SHOP_CLOSE_SIZE = 0.75;
constexpr double SHOP_CLOSE_MARGIN = 8;

/// After these refusals the player is told that prices have changed, and the catalogue is loaded again.
constexpr int OLD_CATALOGUE_CODES[] {
    RefusalCodes::ITEM_PRICE_CHANGED, RefusalCodes::PRODUCT_PRICE_CHANGED, RefusalCodes::SHOP_CLOSED};

} // namespace

struct CrownShop::View : ScreenView {
    enum class Mode {
        /// The catalogue, the balance or the pet names are on their way.
        Fetching,
        /// They are there, and the panel still grows.
        Fetched,
        Browsing,
        /// A detail panel is open.
        Detail,
        /// From the request of a purchase until its outcome has been dealt with.
        Purchasing,
    };

    View(CrownShop& screen, std::string_view category);

    /// Makes the hidden form, unless it exists.
    void prepareForm();
    void setCaption(std::string_view caption);
    void setMode(Mode newMode);
    void openPanel(const CrownShopItemData& item, bool alreadyPurchased);
    void turnPage(StorePages::Turn direction);

    CrownShop& shop;
    const std::string firstCategory;
    Mode mode = Mode::Fetching;
    bool isFirstFrame = true;
    ServiceCall call {shop.errorScreen()};

    Veil& backdrop = add<Veil>(1);
    Stall& stall = add<Stall>();
    /// Holds all that follows. It is visible while the stall is fully open.
    Container& content = add<Container>();
    LoadingDisplay& loading = content.add<LoadingDisplay>();
    IButton& closeButton = content.add<VectorCopyButton>(*artLibrary().buttonStoreCancel(), SHOP_CLOSE_SIZE);
    /// Null until it has been prepared.
    ShopForm* form = nullptr;
    /// Each panel is null until it is first needed.
    ItemDetailDisplay* itemPanel = nullptr;
    ConsumableDetailDisplay* consumablePanel = nullptr;
    /// The panel that was opened last.
    IDetailDisplay* panel = nullptr;
};

CrownShop::View::View(CrownShop& screen, std::string_view category) : shop(screen), firstCategory(category) {
    stall.setPosition(PANEL_PLACE.x, PANEL_PLACE.y);
    content.setVisible(false);
    closeButton.setName("close");
    closeButton.expandHitArea(SHOP_CLOSE_MARGIN, SHOP_CLOSE_MARGIN);
    center(closeButton, SHOP_CLOSE_MIDDLE);
    buttons.adopt(closeButton, [this] { shop.leaveFor(PREVIOUS_SCREEN); });
    listenings.on(*this, EventType::SWIPE, [this](const SwipeEvent& swipe) {
        if (swipe.offsetX > 0) shop.movePrevious();
        if (swipe.offsetX < 0) shop.moveNext();
    });
}

void CrownShop::View::prepareForm() {
    if (form) return;
    const auto buyCrowns = [this] { openCrownsPage(*this, [this] { shop.close(); }); };
    const auto made = std::make_shared<ShopForm>(buttons, shop, buyCrowns);
    made->setVisible(false);
    content.addChildAt(made, 0);
    form = made.get();
}

void CrownShop::View::setCaption(std::string_view caption) {
    loading.setText(caption);
    center(loading);
}

void CrownShop::View::setMode(Mode newMode) {
    mode = newMode;
    const bool showsForm = mode == Mode::Browsing || mode == Mode::Detail;
    if (form) form->setVisible(showsForm);
    if (panel && mode != Mode::Detail) panel->remove();
    loading.setVisible(!showsForm);
    closeButton.setVisible(mode != Mode::Purchasing);
}

void CrownShop::View::openPanel(const CrownShopItemData& item, bool alreadyPurchased) {
    if (item.salesType == CROWN_SHOP_CONSUMABLE) {
        if (!consumablePanel) consumablePanel = &content.add<ConsumableDetailDisplay>(*this, shop);
        panel = consumablePanel;
    } else {
        if (!itemPanel) itemPanel = &content.add<ItemDetailDisplay>(*this, shop);
        panel = itemPanel;
    }
    panel->display(item, alreadyPurchased);
    setMode(Mode::Detail);
}

void CrownShop::View::turnPage(StorePages::Turn direction) {
    if (mode == Mode::Browsing) form->pages().turn(direction);
}

CrownShop::CrownShop()
    : FadingScreen(
        SHOP_STATE,
        {
            .isOverlay = true,
            .accountParts = AccountPart::ITEMS | AccountPart::PETS | AccountPart::SNACKS,
            .accountUse = AccountUse::Spend,
        }) {}

CrownShop::View& CrownShop::view() const {
    return viewAs<View>();
}

void CrownShop::display(std::string_view category, bool) {
    FadingScreen::display(category, false);
}

void CrownShop::build(std::string_view category) {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    if (settings.versionNumberInvalid) {
        ErrorTracker::getInstance().setError(
            ErrorCodes::VERSION_OUT_OF_DATE, settings.texts.announcementText_VersionOutOfDate());
        leaveNowFor(ERROR_STATE);
        return;
    }
    if (!LoginInformation::getInstance().loggedIn()) {
        GameStateManager::getInstance().registerOverlayAsPreviousState(*this);
        leaveNowFor(LOGIN_STATE, SHOP_STATE);
        return;
    }
    makeView<View>(*this, category);
    fetchCatalogue();
}

bool CrownShop::stepWayIn(double offset) {
    // The first frame builds the view, and a later one reads the catalogue. The form's art is drawn in between.
    if (!std::exchange(view().isFirstFrame, false)) view().prepareForm();
    return view().stall.grow(offset);
}

void CrownShop::opened() {
    view().content.setVisible(true);
    if (view().mode == View::Mode::Fetched) view().setMode(View::Mode::Browsing);
}

void CrownShop::step(double offset) {
    if (!takesInput()) return;
    View& shown = view();
    if (shown.loading.visible()) {
        shown.loading.update();
        return;
    }
    shown.form->update(offset);
    if (shown.mode != View::Mode::Detail) return;
    shown.panel->update(offset);
    // With this second step in a frame, questions about a purchase open and close twice as fast.
    DialogPopup::getInstance().update(offset);
}

void CrownShop::leaving() {
    view().call.forget();
    view().content.setVisible(false);
}

bool CrownShop::stepWayOut(double) {
    return view().stall.shrink();
}

void CrownShop::released() {
    BitmapCacheManager::getInstance().clearCategory(CACHE_CROWN_STORE);
}

void CrownShop::close() {
    leaveFor(PREVIOUS_SCREEN);
    readyToExit = isLeaving();
}

void CrownShop::reloadCrownShop() {
    leaveFor(SHOP_STATE, view().form->category());
}

void CrownShop::fetchCatalogue() {
    CrownShopManager& catalogue = CrownShopManager::getInstance();
    const auto arrived = [this, &catalogue] {
        if (SelectedCharacterInformation::getInstance().hasSelectedCharacter())
            catalogue.updateSnackPackItemsHack(CROWN_SHOP_ID);
        catalogue.orderProductsBySalesTypeOrder(CROWN_SHOP_ID);
        catalogue.verifyExpectedCategories(CrownShopManager::expectedCategories(), CROWN_SHOP_ID);

        view().prepareForm();
        view().form->addTabs();
        fetchCrowns();
    };
    view().setCaption("Getting Store Inventory");
    view().call.listenTo(catalogue, {.complete = arrived});
    if (AvailableSnackInformation::getInstance().newSnacks()) {
        catalogue.loadInventory(CROWN_SHOP_ID);
    } else {
        // The reveal of a snack pack shows what is new, so it must know what was there before.
        catalogue.loadUserSnackData(CROWN_SHOP_ID);
    }
}

void CrownShop::fetchCrowns() {
    // The answer also brings the account's items, so the cards are filled only now.
    const auto arrived = [this] {
        view().form->showBalance();
        view().form->showCategory(view().firstCategory.empty() ? CROWN_SHOP_FEATURED : view().firstCategory);
        fetchPetNames();
    };
    view().setCaption("Getting Crowns Balance");
    const auto reported = [this, arrived](bool success, int code, const std::string& message) {
        if (!success) {
            leaveWithError(code, message);
            return;
        }
        const auto receiver = view().call.receiver<UpdateCharacterReceiver>({.complete = arrived});
        BrackleRequester::makeUpdateCharacterCall(AccountOnly::Yes, receiver);
    };
    // The service must know of every use first, or its stock would be too high.
    LoginInformation::getInstance().processConsumedItemList(view().whileActive(reported));
}

void CrownShop::fetchPetNames() {
    if (ProjectSettings::getInstance().petNamesReceived) {
        finishFetching();
        return;
    }
    view().setCaption("Getting Pet Information");
    BrackleRequester::getPetNames(view().call.receiver<PetNamesReceiver>({.complete = [this] { finishFetching(); }}));
}

void CrownShop::finishFetching() {
    view().setMode(takesInput() ? View::Mode::Browsing : View::Mode::Fetched);
}

void CrownShop::refreshDisplay() {
    view().form->showBalance();
    view().form->pages().refresh();
}

void CrownShop::moveNext() {
    view().turnPage(StorePages::Turn::Forward);
}

void CrownShop::movePrevious() {
    view().turnPage(StorePages::Turn::Back);
}

void CrownShop::showPurchaseScreen(const CrownShopItemData& item, bool alreadyPurchased) {
    if (view().mode == View::Mode::Browsing) view().openPanel(item, alreadyPurchased);
}

void CrownShop::removePurchaseScreen() {
    if (view().mode != View::Mode::Detail) return;
    view().form->pages().deselectItem();
    view().setMode(View::Mode::Browsing);
}

void CrownShop::buyItem(const CrownShopItemData& item, int quantity) {
    if (!beginPurchase()) return;
    const auto receiver =
        view().call.receiver<BuyCrownShopItemReceiver>(purchaseOutcomes([this] { loadPurchasedArt(); }));
    BrackleRequester::makeBuyCrownShopItemCall(
        item.productId, item.saleId, wholeCrowns(item.salePrice), receiver, quantity);
}

void CrownShop::buyPet(const CrownShopItemData& item, PetName name) {
    if (!beginPurchase()) return;
    const auto receiver =
        view().call.receiver<BuyCrownShopItemReceiver>(purchaseOutcomes([this] { loadPurchasedArt(); }));
    BrackleRequester::makeBuyCrownShopPetCall(
        item.productId, item.saleId, wholeCrowns(item.salePrice), name.firstIndex, name.lastIndex, receiver);
}

void CrownShop::buySnack(const CrownShopItemData& item) {
    if (!beginPurchase()) return;
    const auto receiver = view().call.receiver<BuySnackReceiver>(purchaseOutcomes([this] { revealSnackPack(); }));
    BrackleRequester::makeBuySnackCall(item.sku, item.saleId, wholeCrowns(item.salePrice), receiver);
}

bool CrownShop::beginPurchase() {
    if (!takesInput() || view().mode != View::Mode::Detail) return false;
    view().setCaption("Purchasing...");
    view().setMode(View::Mode::Purchasing);
    return true;
}

CallOutcomes CrownShop::purchaseOutcomes(std::function<void()> complete) {
    return {
        .complete = std::move(complete),
        .refused = [this](const ServerComErrorEvent& refusal) { explainRefusal(refusal); },
    };
}

void CrownShop::loadPurchasedArt() {
    loadContent([](DLCLoader& loader) { loader.loadAll(); }, view().whileActive([this] { browseOn(); }));
}

void CrownShop::browseOn() {
    refreshDisplay();
    view().setMode(View::Mode::Browsing);
}

void CrownShop::revealSnackPack() {
    GameStateManager::getInstance().registerOverlayAsPreviousState(*this);
    leaveFor(REVEAL_SNACK_PACK_STATE);
}

void CrownShop::explainRefusal(const ServerComErrorEvent& refusal) {
    view().loading.setVisible(false);
    const GameTexts& texts = ProjectSettings::getInstance().texts;
    if (std::ranges::count(OLD_CATALOGUE_CODES, refusal.errorCode) > 0) {
        CrownShopManager::getInstance().clearInventory(CROWN_SHOP_ID);
        view().question = showNotice(texts.priceChangeText, [this] { reloadCrownShop(); });
    } else if (refusal.errorCode == RefusalCodes::ALREADY_PURCHASED) {
        view().question =
            showNotice(texts.purchaseAlreadyPurchased, [this] { whenAccountIsFresh([this] { browseOn(); }); });
    } else {
        view().call.showError(refusal);
    }
}
