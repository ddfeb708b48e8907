#pragma once

#include "screens/snacks/quickshops/PriceListShop.hpp"

/// Sells the elixir that fills up the selected character's energy.
class BuyEnergy final : public PriceListShop {
public:
    BuyEnergy();

    void display(std::string_view init = {}, bool quick = false) override;

private:
    struct View;

    void build(std::string_view init) override;

    void checkSubmit();
    void buy(const ItemData& elixir);

    /// At the opening, nobody knew whether an earlier purchase had filled the energy.
    bool _isPaymentInDoubt = false;
};
