/*
 * Shows the tower's present range and builds two entries, an upgrade above and a sale below, with
 * the tile between them where the screen has room. The members are set in the order of their
 * declaration, and the steps rely on it: addSaleEntry places itself by the upgrade entry, and
 * surroundsTile measures that entry too. Selecting the upgrade previews the next range in a second
 * circle; confirming calls the callback of the chosen entry.
 */
#include "hud/menus/UpgradeMenu.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battle/Tower.hpp"
#include "drawing/SharedArt.hpp"
#include "hud/Placement.hpp"
#include "hud/menus/UpgradeStatRow.hpp"
#include "widgets/Layout.hpp"

#include <cmath>

namespace {

constexpr Point STAT_ROW {42, 7};
constexpr Point ARROW {38, 2};
constexpr double ARROW_SIZE = 1.1;
constexpr double SALE_GAP = 2;

} // namespace

UpgradeMenu::UpgradeMenu(const MenuPlace& place, const Tower& tower, const HudCallbacks& callbacks)
    : AbstractSaleMenu(place), _tower(tower), _callbacks(callbacks),
      _nextRange(addRangeCircle(artLibrary().towerHitPreview())), _upgrade(addUpgradeEntry()), _sale(addSaleEntry()) {
    setName("upgradeMenu");
    _nextRange.setName("nextRange");
    showRange(addRangeCircle(artLibrary().towerHitRadius()), tower.visualAttackRadius());
    popIn(std::round(surroundsTile() ? _upgrade.height() : bottomOf(_sale)));
}

bool UpgradeMenu::surroundsTile() const {
    // Both entries are equally high.
    const double height = std::round(_upgrade.height());
    // The sale entry needs its gap as well as its height below the tile.
    return fitsAbove(_upgrade.width(), height) && fitsBelow(SALE_GAP + height);
}

PriceEntry& UpgradeMenu::addUpgradeEntry() {
    BrackleLibraryProxy& library = artLibrary();
    // At the top level there is no next level to price or describe, so the entry gets neither a
    // tag nor a stat row.
    if (_tower.isAtTopLevel())
        return menuContainer().add<PriceEntry>("upgrade", stillOf(library.maxTowerLevel()), PriceEntry::Tag::None, 0);

    const TowerDefinition& school = _tower.definition();
    auto& entry = menuContainer().add<PriceEntry>(
        "upgrade", stillOf(library.getTowerIcon(school.name())), PriceEntry::Tag::Cost, _tower.upgradeCost());
    const auto row = std::make_shared<UpgradeStatRow>(school, _tower.level());
    row->setPosition(STAT_ROW.x, STAT_ROW.y);
    // Index 0 puts the row behind the icon; the arrow is added last and lies in front.
    entry.addChildAt(row, 0);
    addArt(entry, stillOf(library.upgradeArrow(), ARROW_SIZE), ARROW);
    return entry;
}

PriceEntry& UpgradeMenu::addSaleEntry() {
    auto& entry = menuContainer().add<PriceEntry>(
        "sell", stillOf(artLibrary().towerSell()), PriceEntry::Tag::Refund, _tower.saleValue());
    entry.setX(centerOffset(_upgrade.width(), entry.width()));
    // With an upgrade entry 60 high and a tile 40 high, y is 102 around the tile and 62 beside it.
    entry.setY(std::round(_upgrade.height()) + SALE_GAP + (surroundsTile() ? tile().height : 0));
    return entry;
}

void UpgradeMenu::checkTowerAvailability(int silver) {
    // The sale needs no check, because a refund is always available.
    _upgrade.checkAvailability(silver, _tower.building());
}

PriceEntry* UpgradeMenu::entryAt(Point point) const {
    // Where the padded areas overlap, the upgrade wins because it is tried first.
    for (PriceEntry* entry : {&_upgrade, &_sale}) {
        if (isInside(point, widened(areaOf(*entry), paddingAt(point), paddingAt(point)))) return entry;
    }
    return nullptr;
}

void UpgradeMenu::select(PriceEntry& entry, Point point) {
    // Hides the preview of an earlier selection, so choosing the sale leaves only the present
    // range.
    _nextRange.setVisible(false);
    if (&entry == &_upgrade && isTapped(_upgrade, point) && !_tower.isAtTopLevel())
        showRange(_nextRange, _tower.nextAttackRadius());
}

void UpgradeMenu::confirm(PriceEntry& entry) {
    callIfSet(&entry == &_sale ? _callbacks.towerSaleCallback : _callbacks.towerUpgradeCallback);
}
