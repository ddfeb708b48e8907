#pragma once

#include "screens/snacks/quickshops/PriceListShop.hpp"

/// Sells the snack pack and the mega snack pack. A bought pack is revealed, and from there the player goes on to feed.
class BuySnacks final : public PriceListShop {
public:
    BuySnacks();

    void display(std::string_view init = {}, bool quick = false) override;

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void pricesOutdated(std::string_view notice) override;
    void handOver(const std::string& name, const std::string& init, bool quick) override;

    void checkSubmit();
    void buy(const ItemData& pack);

    /// The balance that the device knew when the shop was opened.
    int _knownCrowns = 0;
};
