#include "screens/snacks/quickshops/BuySnacks.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/shop/purchase/PurchaseDialogs.hpp"
#include "screens/shop/purchase/PurchaseRules.hpp"
#include "screens/snacks/PanelHeader.hpp"
#include "screens/snacks/quickshops/SnackPackOffer.hpp"
#include "screens/snacks/reveal/RevealSequence.hpp"
#include "screens/snacks/reveal/RevealSnackPack.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

#include <cmath>

namespace {

constexpr Point MEGA_OFFER_PLACE {75, 121};
constexpr Point SNACK_OFFER_PLACE {335, 121};
constexpr TextStyle MESSAGE_STYLE {.size = 16, .bold = true, .rgb = ERROR_TEXT_RGB};
constexpr double MESSAGE_WIDTH = 565;
constexpr double MESSAGE_TOP = 338;
constexpr double BOTTOM_ROW_Y = 410;
constexpr double BOTTOM_ROW_GAP = 16;

bool isMega(const ItemData& pack) {
    return pack.templateId == PRODUCT_MEGA_SNACK_PACK;
}

} // namespace

struct BuySnacks::View : FormView {
    explicit View(BuySnacks& screen) : FormView(screen, "buySnacks_addCrowns") {
        addPanelHeader(*this, library.headerBuySnackpacks());
        placeOffer(screen, megaOffer, MEGA_OFFER_PLACE);
        placeOffer(screen, snackOffer, SNACK_OFFER_PLACE);
        centerX(message);
        message.setY(MESSAGE_TOP);
        placeBottomRow();
    }

    void placeOffer(BuySnacks& screen, SnackPackOffer& offer, Point place) {
        offer.setPosition(place.x, place.y);
        // The box is selected at once, and the check follows when the player has seen that.
        listenings.on(offer.box(), EventType::CLICK, [this, &offer] { select(&offer); });
        buttons.adopt(
            offer.box(), [&screen] { screen.checkSubmit(); },
            {.timing = TapTiming::Delayed, .clickSound = SOUND_SMALL_CLICK, .hoverSound = NO_SOUND});
    }

    void placeBottomRow() {
        const double width = balance.width() + BOTTOM_ROW_GAP + addCrowns.width();
        balance.setX(std::floor(SCREEN_CENTER.x - width / 2));
        centerY(balance, BOTTOM_ROW_Y);
        addCrowns.setX(rightOf(balance) + BOTTOM_ROW_GAP);
        centerY(addCrowns, BOTTOM_ROW_Y);
        addShopClosedSign(middleOf(addCrowns));
    }

    void showPrices() override {
        showPrice(megaOffer, PRODUCT_MEGA_SNACK_PACK);
        showPrice(snackOffer, PRODUCT_SNACK_PACK);
    }

    static void showPrice(SnackPackOffer& offer, std::string_view templateId) {
        const std::optional<ItemData> item = offerFor(templateId);
        offer.setItem(item, priceText(item));
    }

    void select(SnackPackOffer* offer) {
        selected = offer;
        megaOffer.box().setSelected(offer == &megaOffer);
        snackOffer.box().setSelected(offer == &snackOffer);
    }

    BrackleLibraryProxy& library = artLibrary();
    const GameTexts& texts = ProjectSettings::getInstance().texts;
    SnackPackOffer& megaOffer =
        add<SnackPackOffer>("megaSnackPack", texts.megaSnackPackHeader, library.megaSnackPackLogo());
    SnackPackOffer& snackOffer = add<SnackPackOffer>("snackPack", texts.snackPackHeader, library.snackPackLogo());
    TextField& message = addParagraph(*this, "", MESSAGE_STYLE, MESSAGE_WIDTH);
    SnackPackOffer* selected = nullptr;
};

BuySnacks::BuySnacks() : PriceListShop(BUY_SNACKS_STATE, AccountPart::SNACKS) {}

void BuySnacks::display(std::string_view init, bool quick) {
    _knownCrowns = LoginInformation::getInstance().crowns();
    PriceListShop::display(init, quick);
}

void BuySnacks::build(std::string_view) {
    // When the check of the account finds snacks that have cost crowns, the last purchase has succeeded after all.
    const bool isPaid = LoginInformation::getInstance().crowns() < _knownCrowns && !gainedSnacks().empty();
    if (isPaid) {
        leaveNowFor(REVEAL_SNACK_PACK_STATE, BUY_SNACKS_STATE);
    } else {
        makeView<View>(*this);
    }
}

void BuySnacks::step(double offset) {
    // With this second step in a frame, the questions open and close twice as fast.
    DialogPopup::getInstance().update(offset);
}

void BuySnacks::pricesOutdated(std::string_view notice) {
    viewAs<View>().select(nullptr);
    PriceListShop::pricesOutdated(notice);
}

void BuySnacks::handOver(const std::string& name, const std::string& init, bool quick) {
    // Until now the end of the session could still have led elsewhere, and the name would have stayed behind.
    if (name == REVEAL_SNACK_PACK_STATE) RevealSnackPack::previousStateName = stateName();
    PriceListShop::handOver(name, init, quick);
}

void BuySnacks::checkSubmit() {
    View& view = viewAs<View>();
    view.message.setText("");
    if (!view.selected || !view.selected->item()) return;
    const ItemData pack = *view.selected->item();
    if (!canPay(pack)) {
        view.message.setText(view.texts.notEnoughCrownsText);
        return;
    }
    const std::string question = confirmationText(isMega(pack) ? "a Mega Snack Pack" : "a Snack Pack", pack.price);
    confirmPurchase(
        view, question, [this, pack] { buy(pack); }, [&view] { view.select(nullptr); });
}

void BuySnacks::buy(const ItemData& pack) {
    const auto bought = [this, pack] {
        BrackleRequester::reportAnalytics(isMega(pack) ? "Purchase/MegaSnackPack" : "Purchase/SnackPack");
        leaveFor(REVEAL_SNACK_PACK_STATE, BUY_SNACKS_STATE);
    };
    BrackleRequester::makeBuySnackCall(
        pack.templateId, pack.saleId, pack.price, beginPurchase<BuySnackReceiver>(bought));
}
