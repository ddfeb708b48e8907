#pragma once

#include "hud/HudCallbacks.hpp"
#include "hud/menus/AbstractSaleMenu.hpp"

class Tower;

/// Offers to move a guardian to the free tile that it has been dragged to.
class MoveMenu final : public AbstractSaleMenu {
public:
    /// The place is the free tile. The guardian and the callbacks must outlive the menu.
    MoveMenu(const MenuPlace& place, const Tower& tower, const HudCallbacks& callbacks);

    void checkTowerAvailability(int silver) override;

private:
    PriceEntry& addEntry();

    PriceEntry* entryAt(Point) const override { return &_entry; }
    void select(PriceEntry& entry, Point point) override;
    void confirm(PriceEntry& entry) override;

    const Tower& _tower;
    const HudCallbacks& _callbacks;
    BitmapDisplay& _hitPreview;
    PriceEntry& _entry;
};
