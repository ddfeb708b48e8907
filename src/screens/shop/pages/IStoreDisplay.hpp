#pragma once

#include "platform/display/Container.hpp"
#include "player/records/CrownShopItemData.hpp"

/// A card that shows one product. The whole card is one target for taps, and is named by the product's item code.
class IStoreDisplay : public Container {
public:
    /// Shows this product in place of the last one, and looks up anew what the account holds of it.
    virtual void setItem(const CrownShopItemData& item) = 0;
    virtual const CrownShopItemData& itemInfo() const = 0;
    virtual bool alreadyPurchased() const = 0;
    virtual void setSelected(bool selected) = 0;
    virtual void update(double offset) = 0;
};
