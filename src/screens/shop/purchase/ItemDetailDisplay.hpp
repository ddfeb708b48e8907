#pragma once

#include "screens/shop/pictures/ProductPicture.hpp"
#include "screens/shop/purchase/DetailPanel.hpp"
#include "screens/shop/purchase/StorePurchasePriceField.hpp"

/// The panel of a map pack, a guardian, a pet or a snack pack: header, picture, description and price.
class ItemDetailDisplay final : public DetailPanel {
public:
    ItemDetailDisplay(ScreenView& view, IPurchaseHost& host);

    void update(double offset) override;

private:
    void fill(Container& content, bool alreadyPurchased) override;
    /// Returns the height on the screen at which the room for the picture begins.
    double addHeader(Container& content) const;

    void checkPurchase();
    void showNamePicker();
    void purchasePet(PetName name);
    void explain(std::string_view text);

    StoreItemDetailImage& _picture = add<StoreItemDetailImage>();
    StorePurchasePriceField& _price;
    /// Null until the first pet is named.
    PetNamePicker* _namePicker = nullptr;
};
