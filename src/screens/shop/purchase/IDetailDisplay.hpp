#pragma once

#include "platform/display/Container.hpp"
#include "player/records/CrownShopItemData.hpp"
#include "screens/shop/names/PetNamePicker.hpp"

/// What a detail panel asks of the shop. The panel has checked the crowns and asked the player by then.
class IPurchaseHost {
public:
    virtual ~IPurchaseHost() = default;

    virtual void buyItem(const CrownShopItemData& item, int quantity) = 0;
    virtual void buyPet(const CrownShopItemData& item, PetName name) = 0;
    virtual void buySnack(const CrownShopItemData& item) = 0;
    /// The player has closed the panel.
    virtual void removePurchaseScreen() = 0;
    /// The player has gone to buy crowns, so the shop leaves without its way out.
    virtual void close() = 0;
};

/// A panel above the shop that shows one product and sells it. It is hidden until it is displayed.
class IDetailDisplay : public Container {
public:
    virtual void display(const CrownShopItemData& item, bool alreadyPurchased) = 0;
    virtual void remove() = 0;
    virtual void update(double offset) = 0;
};
