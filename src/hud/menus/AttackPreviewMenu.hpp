#pragma once

#include "hud/menus/AbstractSaleMenu.hpp"

/// The range of the pet guardian: a circle and no entries, so that any tap closes it.
class AttackPreviewMenu final : public AbstractSaleMenu {
public:
    /// The place is the pet's block of two by two tiles. The diameter is in the units of the map.
    AttackPreviewMenu(const MenuPlace& place, double diameter);

    void checkTowerAvailability(int) override {}
    bool suitsZoom(double) const override { return true; }

private:
    PriceEntry* entryAt(Point) const override { return nullptr; }
    void select(PriceEntry&, Point) override {}
    void confirm(PriceEntry&) override {}
};
