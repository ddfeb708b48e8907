#pragma once

#include "screens/shop/pages/IStoreDisplay.hpp"
#include "screens/shop/pages/SaleItemBack.hpp"
#include "screens/shop/pictures/ProductPicture.hpp"

/// The card of a product that costs crowns: title, icon, price, banner, stock, and pictures of two buttons.
class StoreItemDisplay final : public IStoreDisplay {
public:
    static constexpr double WIDTH = 110;
    static constexpr double HEIGHT = 242;

    StoreItemDisplay();

    void setItem(const CrownShopItemData& item) override;
    const CrownShopItemData& itemInfo() const override { return _item; }
    bool alreadyPurchased() const override { return _alreadyPurchased; }
    void setSelected(bool selected) override { _back.setSelected(selected); }
    void update(double offset) override;

private:
    void addPrices();
    void addCounter();
    void addButtonPictures();
    void addStarburst();

    SaleItemBack& _back = add<SaleItemBack>(WIDTH, HEIGHT);
    StoreItemDisplayIcon& _icon = add<StoreItemDisplayIcon>();
    /// Everything else. It is emptied and filled anew for each product.
    Container& _parts = add<Container>();
    CrownShopItemData _item;
    bool _alreadyPurchased = false;
};

/// The card of a bundle of crowns, which costs money. The crowns shop sells none.
class BuyCrownItemDisplay final : public IStoreDisplay {
public:
    BuyCrownItemDisplay();

    void setItem(const CrownShopItemData& item) override;
    const CrownShopItemData& itemInfo() const override { return _item; }
    bool alreadyPurchased() const override { return false; }
    void setSelected(bool selected) override { _back.setSelected(selected); }
    void update(double offset) override;

private:
    SaleItemBack& _back;
    StoreItemDisplayIcon& _icon = add<StoreItemDisplayIcon>();
    Container& _texts = add<Container>();
    CrownShopItemData _item;
};
