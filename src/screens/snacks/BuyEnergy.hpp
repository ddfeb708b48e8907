#pragma once

#include "screens/snacks/PriceListShop.hpp"

/// Sells the elixir that fills up the selected character's energy.
class BuyEnergy final : public PriceListShop {
public:
    BuyEnergy();

private:
    struct View;

    void build(std::string_view init) override;

    void checkSubmit();
    void buy(const ItemData& elixir);
};
