#pragma once

#include "hud/menus/AbstractSaleMenu.hpp"

/// The range of the pet guardian: a circle and no entries, so that any tap closes it.
class AttackPreviewMenu final : public AbstractSaleMenu {
public:
    /// The corner is that of the pet's block of two by two tiles.
    AttackPreviewMenu(Point corner, double diameter);

    void checkTowerAvailability(int) override {}

private:
    PriceEntry* entryAt(Point) const override { return nullptr; }
    void select(PriceEntry&, Point) override {}
    void confirm(PriceEntry&) override {}
};
