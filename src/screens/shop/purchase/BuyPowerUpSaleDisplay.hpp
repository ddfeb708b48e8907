#pragma once

#include "platform/display/Container.hpp"
#include "player/records/CrownShopItemData.hpp"
#include "screens/shop/purchase/StorePurchasePriceField.hpp"

#include <functional>

/// One offer of a power-up: how many the player holds now and afterwards, the price and a button named "buy".
///
/// It checks no balance and sends nothing. The button is grey while the shop is closed or the product has no price.
class BuyPowerUpSaleDisplay final : public Container {
public:
    using Purchase = std::function<void(int purchaseQuantity)>;

    /// `purchaseQuantity` is 1 for a single unit, or the stock to reach: see unitsToBuy(). The button joins the group.
    BuyPowerUpSaleDisplay(
        ButtonGroup& buttons, const CrownShopItemData& item, int owned, int purchaseQuantity, Purchase purchase);

    bool enabled() const { return _priceField->enabled(); }
    void disable() { _priceField->setEnabled(false); }

private:
    StorePurchasePriceField* _priceField = nullptr;
};

/// Both offers of a power-up side by side, named "buyOne" and "buyMax", for the stock that the account holds now.
class PowerUpOffers final : public Container {
public:
    /// `buy` gets the number of units, which is at least 1. With a full stock both buttons are grey.
    PowerUpOffers(ButtonGroup& buttons, const CrownShopItemData& item, const std::function<void(int units)>& buy);
};
