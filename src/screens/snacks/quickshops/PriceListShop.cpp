#include "screens/snacks/quickshops/PriceListShop.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "player/items/AvailableItemInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/shop/purchase/PurchaseDialogs.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

constexpr TextStyle FIELD_STYLE {.size = 22, .align = Align::Right};
/// The part of a field that its caption and its crown leave free.
constexpr Rect FIELD_TEXT_AREA {132, 0, 118, 40};
constexpr Point FIELD_CROWN_MIDDLE {276, 20};
constexpr double ADD_CROWNS_HEIGHT = 49;

} // namespace

PriceListShop::CrownsField::CrownsField(std::shared_ptr<Clip> background, std::string_view name) {
    setName(name);
    add<ArtDisplay>(std::move(background));
    center(add<ArtDisplay>(artLibrary().crowns()), FIELD_CROWN_MIDDLE);
    _text = &addLabel(*this, "", FIELD_STYLE);
}

void PriceListShop::CrownsField::setText(std::string_view text) {
    _text->setText(text);
    shrinkToFit(*_text, FIELD_TEXT_AREA.width, FIELD_TEXT_AREA.height);
    _text->setX(FIELD_TEXT_AREA.right() - _text->width());
    centerY(*_text, FIELD_TEXT_AREA.height / 2);
}

PriceListShop::FormView::FormView(PriceListShop& screen, std::string_view addCrownsId)
    : ShopView(screen), balance(add<CrownsField>(artLibrary().fieldBackgroundYourCrowns(), "balance")),
      addCrowns(buttons.add(*this, addCrownsId, 0, ADD_CROWNS_HEIGHT, [this, &screen] {
          openCrownsPage(*this, [&screen] { screen.leaveFor(PREVIOUS_SCREEN); });
      })) {
    addCrowns.setVisible(ProjectSettings::getInstance().gamePurchasingAvailable);
}

void PriceListShop::FormView::addShopClosedSign(Point middle) {
    if (ProjectSettings::getInstance().gamePurchasingAvailable) return;
    auto& sign = add<ArtDisplay>(artLibrary().crownShopDownIcon());
    sign.setName("shopClosed");
    center(sign, middle);
}

PriceListShop::PriceListShop(std::string_view name, int accountParts)
    : QuickShop(name, {.width = 575, .height = 420, .reopensAfterError = true, .accountParts = accountParts}) {}

std::optional<ItemData> PriceListShop::offerFor(std::string_view templateId) {
    const ItemData* item = AvailableItemInformation::getInstance().getItemByTemplateId(templateId);
    if (!item || item->price <= 0) return std::nullopt;
    return *item;
}

std::string PriceListShop::priceText(const std::optional<ItemData>& offer) {
    return offer ? toText(offer->price) : std::string(ProjectSettings::getInstance().texts.itemUnavailableText);
}

bool PriceListShop::canPay(const ItemData& offer) {
    return LoginInformation::getInstance().crowns() >= offer.price;
}

void PriceListShop::balanceFetched() {
    viewAs<FormView>().balance.setText(toText(LoginInformation::getInstance().crowns()));
    if (AvailableItemInformation::getInstance().itemsLoaded()) {
        showPrices();
    } else {
        loadPrices();
    }
}

void PriceListShop::pricesOutdated(std::string_view notice) {
    showForm();
    // Only this button reloads the prices. The dialog's corner leads back to the form as it is.
    viewAs().question = ask(notice, {okButton([this] { loadPrices(); })});
}

void PriceListShop::loadPrices() {
    showLoading("Getting Prices");
    FormView& view = viewAs<FormView>();
    AvailableItemInformation& items = AvailableItemInformation::getInstance();
    view.priceList = items.on(EventType::COMPLETE, [this] {
        if (!isLeaving()) showPrices();
    });
    items.loadItems();
}

void PriceListShop::showPrices() {
    FormView& view = viewAs<FormView>();
    view.priceList.end();
    view.showPrices();
    showForm();
}
