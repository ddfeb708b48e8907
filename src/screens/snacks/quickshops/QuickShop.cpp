/*
 * Carries the steps that quick shops share: fetching the balance, showing the form, and ending a
 * purchase. The view keeps the lookup and the purchase as separate calls, so the close button can
 * cancel the purchase alone. A refusal that has a notice goes to pricesOutdated(), any other to
 * the error display of the purchase call.
 */
#include "screens/snacks/quickshops/QuickShop.hpp"

#include "screens/snacks/quickshops/QuickShopRules.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"

namespace {

// These two traits are set whatever the derived shop passes. The close button starts hidden
// because showForm() brings it up.
OverlayTraits asShop(OverlayTraits traits) {
    traits.hasCloseButton = false;
    traits.accountUse = AccountUse::Spend;
    return traits;
}

} // namespace

QuickShop::ShopView::ShopView(QuickShop& screen) : lookup(screen.errorScreen()), purchase(screen.errorScreen()) {}

QuickShop::QuickShop(std::string_view name, OverlayTraits traits) : OverlayScreen(name, asShop(traits)) {}

void QuickShop::showBalanceCaption() {
    showLoading("Getting Crowns Balance");
}

void QuickShop::fetchBalance() {
    showBalanceCaption();
    ServiceCall& lookup = viewAs<ShopView>().lookup;
    BrackleRequester::makeUpdateCharacterCall(
        AccountOnly::Yes, lookup.receiver<UpdateCharacterReceiver>({.complete = [this] { balanceFetched(); }}));
}

void QuickShop::showForm() {
    hideLoading();
    setCloseButtonVisible(true);
}

void QuickShop::closeTapped() {
    viewAs<ShopView>().purchase.cancel();
    leaveFor(PREVIOUS_SCREEN);
}

// The callbacks of both calls capture this screen, so both are let go here.
void QuickShop::leaving() {
    viewAs<ShopView>().lookup.forget();
    viewAs<ShopView>().purchase.forget();
}

void QuickShop::handleRefusal(const ServerComErrorEvent& refusal) {
    if (const std::optional<std::string_view> notice = refusalNotice(stateName(), refusal.errorCode)) {
        pricesOutdated(*notice);
    } else {
        viewAs<ShopView>().purchase.showError(refusal);
    }
}
