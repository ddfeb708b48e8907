#pragma once

#include "player/records/CrownShopItemData.hpp"

/// What the cards and the arrows ask of the screen that shows them. The screen may ignore it.
class IPageableStore {
public:
    virtual ~IPageableStore() = default;

    virtual void moveNext() = 0;
    virtual void movePrevious() = 0;
    virtual void showPurchaseScreen(const CrownShopItemData& item, bool alreadyPurchased) = 0;
};
