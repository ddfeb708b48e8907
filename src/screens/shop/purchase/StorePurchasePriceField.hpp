#pragma once

#include "platform/display/Container.hpp"
#include "screens/shop/CrownsNumber.hpp"
#include "widgets/buttons/ButtonGroup.hpp"

#include <string_view>

/// A price, named "price", with a button named "buy" at its right.
class StorePurchasePriceField final : public Container {
public:
    /// The button has the definition of that id and joins the group. The size factor does not change the width.
    StorePurchasePriceField(
        ButtonGroup& buttons, std::string_view buttonId, ButtonGroup::Action buy, double width, double size = 1);

    int price() const { return _digits->number(); }
    void setPrice(int price) { _digits->setNumber(price); }

    /// A field that is not enabled has a grey button, which ignores taps.
    bool enabled() const { return _button->active(); }
    void setEnabled(bool enabled) { _button->setActive(enabled); }

    /// While the shop is not available, a sign hangs over the button. The sign alone stops no taps.
    void setCrownShopAvailable(bool available) { _closedSign->setVisible(!available); }

private:
    CrownsNumber* _digits = nullptr;
    IButton* _button = nullptr;
    DisplayObject* _closedSign = nullptr;
};
