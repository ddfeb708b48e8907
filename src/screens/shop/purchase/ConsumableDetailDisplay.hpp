#pragma once

#include "screens/shop/purchase/DetailPanel.hpp"

/// The panel of a power-up: its description and its two offers.
class ConsumableDetailDisplay final : public DetailPanel {
public:
    ConsumableDetailDisplay(ScreenView& view, IPurchaseHost& host);

    void update(double) override {}

private:
    void fill(Container& content, bool alreadyPurchased) override;
};
