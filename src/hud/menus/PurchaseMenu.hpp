#pragma once

#include "hud/HintText.hpp"
#include "hud/HudCallbacks.hpp"
#include "hud/menus/AbstractSaleMenu.hpp"
#include "world/TowerDefinition.hpp"

#include <vector>

/// What the purchase menu keeps from one opening to the next, for the length of a map.
struct PurchaseOffer {
    /// In the order of the entries.
    std::vector<const TowerDefinition*> schools;
    /// Hints explain the two taps until this is true.
    bool hasPurchased = false;
};

/// Offers a guardian of each school for a free tile. Of more than seven, the last three form a second row.
class PurchaseMenu final : public AbstractSaleMenu {
public:
    /// The offer and the callbacks must outlive the menu.
    PurchaseMenu(const MenuPlace& place, PurchaseOffer& offer, const HudCallbacks& callbacks);

    void checkTowerAvailability(int silver) override;
    void update() override;

private:
    struct Choice {
        const TowerDefinition* school;
        PriceEntry* entry;
    };

    double addEntries();
    void showHint(Hint hint);
    const TowerDefinition& schoolOf(const PriceEntry& entry) const;

    bool covers(Point point) const override { return entryAt(point) != nullptr; }
    PriceEntry* entryAt(Point point) const override;
    void select(PriceEntry& entry, Point point) override;
    void confirm(PriceEntry& entry) override;

    PurchaseOffer& _offer;
    const HudCallbacks& _callbacks;
    std::vector<Choice> _choices;
    BitmapDisplay& _hitPreview;
    /// It is null once the player has bought a guardian.
    HintText* _hint = nullptr;
    int _updatesUntilHint = HintText::WAIT_TIME;
};
