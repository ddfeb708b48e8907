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

    /// Whether the service knows of enough energy that the player has not seen yet.
    bool hasFoundEnergy() const;

    /// The energy that the player saw when the shop was opened.
    int _shownEnergy = 0;
};
