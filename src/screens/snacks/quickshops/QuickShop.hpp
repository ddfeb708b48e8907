#pragma once

#include "screens/common/OverlayScreen.hpp"
#include "service/ServiceCall.hpp"

#include <functional>
#include <string_view>

/// The base of the small shops that open where the player runs short of something.
///
/// Each opening fetches the balance before it shows its form. The close button appears with the form and then stays, so
/// that the player can cancel a purchase that takes too long.
class QuickShop : public OverlayScreen {
protected:
    using Action = std::function<void()>;

    struct ShopView : ScreenView {
        explicit ShopView(QuickShop& screen);

        /// For the balance and the catalogue.
        ServiceCall lookup;
        ServiceCall purchase;
    };

    QuickShop(std::string_view name, OverlayTraits traits);

    /// LoginInformation has the present balance. The shop goes on to showForm().
    virtual void balanceFetched() = 0;
    /// The service has refused a purchase because the prices are out of date. The player is to read the notice.
    virtual void pricesOutdated(std::string_view notice) = 0;

    void showBalanceCaption();
    void fetchBalance();
    void showForm();
    /// Shows that a purchase is under way, and makes the receiver for its call.
    template <class Receiver> std::shared_ptr<Receiver> beginPurchase(Action bought) {
        showLoading("Making Purchase");
        const auto refused = [this](const ServerComErrorEvent& refusal) { handleRefusal(refusal); };
        return viewAs<ShopView>().purchase.receiver<Receiver>({.complete = std::move(bought), .refused = refused});
    }

    void opened() override { fetchBalance(); }

private:
    void closeTapped() override;
    void leaving() override;

    void handleRefusal(const ServerComErrorEvent& refusal);
};
