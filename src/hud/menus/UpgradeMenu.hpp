#pragma once

#include "hud/HudCallbacks.hpp"
#include "hud/menus/AbstractSaleMenu.hpp"

class Tower;

/// Shows a guardian's range, and offers to raise it to its next level or to sell it.
class UpgradeMenu final : public AbstractSaleMenu {
public:
    /// The guardian and the callbacks must outlive the menu.
    UpgradeMenu(const MenuPlace& place, const Tower& tower, const HudCallbacks& callbacks);

    void checkTowerAvailability(int silver) override;

private:
    PriceEntry& addUpgradeEntry();
    PriceEntry& addSaleEntry();
    /// Whether the tile lies between the entries. Near the top and the bottom of the screen it lies beside both.
    bool surroundsTile() const;

    PriceEntry* entryAt(Point point) const override;
    void select(PriceEntry& entry, Point point) override;
    void confirm(PriceEntry& entry) override;

    const Tower& _tower;
    const HudCallbacks& _callbacks;
    BitmapDisplay& _nextRange;
    PriceEntry& _upgrade;
    PriceEntry& _sale;
};
