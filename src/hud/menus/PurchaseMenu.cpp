/*
 * Lays out one priced entry for each school on offer and turns taps on them into a purchase.
 * addEntries fills _choices, which the other methods use to get from a point to an entry and from
 * an entry to its school. Selecting an entry dims the others and shows the range at level 0;
 * confirming it passes the school and price to the callback. Until hasPurchased is set in the
 * shared offer, a newly opened menu also shows a hint, which follows the player from the first tap
 * to the second.
 */
#include "hud/menus/PurchaseMenu.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/ErrorReporter.hpp"
#include "hud/Placement.hpp"
#include "hud/menus/MenuArt.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <cmath>
#include <string>

namespace {

constexpr int MAX_IN_ONE_ROW = 7;
constexpr int SECOND_ROW_LENGTH = 3;
constexpr double HINT_GAP = 10;
constexpr double UNSELECTED_ALPHA = 0.5;

} // namespace

PurchaseMenu::PurchaseMenu(const MenuPlace& place, PurchaseOffer& offer, const HudCallbacks& callbacks)
    : AbstractSaleMenu(place), _offer(offer), _callbacks(callbacks),
      _hitPreview(addRangeCircle(artLibrary().towerHitPreview())) {
    setName("purchaseMenu");
    popIn(addEntries());
    if (!_offer.hasPurchased) showHint(Hint::Purchase);
}

/// Returns how far above the tile the menu begins: one icon for each row, so the lowest tags reach into the tile.
double PurchaseMenu::addEntries() {
    const int count = static_cast<int>(_offer.schools.size());
    // Up to seven schools stay in one row. Eight split into 5 and 3, nine into 6 and 3.
    const int firstRowLength = count > MAX_IN_ONE_ROW ? count - SECOND_ROW_LENGTH : count;
    double size = 0;
    int index = 0;
    for (const TowerDefinition* school : _offer.schools) {
        const PictureSource icon = [school] { return buyIcon(school->school()); };
        auto& entry = menuContainer().add<PriceEntry>(
            "buy_" + std::string(school->name()), icon, PriceEntry::Tag::Cost, school->getCost(0));
        size = std::round(icon()->width());
        if (index < firstRowLength) {
            entry.setX(index * size);
        } else {
            // Centres the second row under the first: with 8 icons 46 wide, the rows are 230 and
            // 138 wide and the indent is 46.
            const int indent = centerOffset(firstRowLength * size, SECOND_ROW_LENGTH * size);
            entry.setPosition(indent + (index - firstRowLength) * size, std::round(entry.height()));
        }
        _choices.push_back({school, &entry});
        ++index;
    }
    return count > firstRowLength ? 2 * size : size;
}

void PurchaseMenu::showHint(Hint hint) {
    if (_hint) _hint->removeFromParent();
    _hint = &add<HintText>(hint);
    _hint->centerAcross(tile().x, tile().width);
    // Measures from whichever reaches lower, the tile or the menu, so that the hint covers
    // neither. Without room above the bottom of the tiles it goes over the menu instead.
    const double below = std::max(tile().bottom(), box().bottom()) + HINT_GAP;
    const bool fitsBelow = below + _hint->height() <= ProjectSettings::tilesBottomY();
    _hint->setY(fitsBelow ? below : box().y - HINT_GAP - _hint->height());
}

const TowerDefinition& PurchaseMenu::schoolOf(const PriceEntry& entry) const {
    // The result of the search is used unchecked, so the entry must be one that addEntries has
    // made.
    return *std::ranges::find(_choices, &entry, &Choice::entry)->school;
}

void PurchaseMenu::checkTowerAvailability(int silver) {
    for (const Choice& choice : _choices) choice.entry->checkAvailability(silver, false);
}

void PurchaseMenu::update() {
    if (_hint && !isAppearing()) {
        // The wait starts when the menu has finished appearing. At 0 the count stays there, and
        // the hint is updated on every call.
        _updatesUntilHint = std::max(_updatesUntilHint - 1, 0);
        if (_updatesUntilHint == 0) _hint->update();
    }
    AbstractSaleMenu::update();
}

PriceEntry* PurchaseMenu::entryAt(Point point) const {
    // An entry's own area comes before the padding of the one above or below it.
    for (const double padding : {0., paddingAt(point)}) {
        for (const Choice& choice : _choices) {
            if (widened(areaOf(*choice.entry), 0, padding).contains(point)) return choice.entry;
        }
    }
    return nullptr;
}

void PurchaseMenu::select(PriceEntry& entry, Point) {
    // Must be read before showRange is called below, since the circle's visibility stands for an
    // earlier selection.
    const bool isFirstSelection = !_hitPreview.visible();
    for (const Choice& choice : _choices) choice.entry->setAlpha(choice.entry == &entry ? 1 : UNSELECTED_ALPHA);
    showRange(_hitPreview, 2 * schoolOf(entry).getAttackRadius(0));

    if (!_hint) return;
    if (isFirstSelection) showHint(Hint::ConfirmPlacement);
    // A tap during the wait starts it over. Once the wait has run out, it is not started again.
    if (_updatesUntilHint > 0) _updatesUntilHint = HintText::WAIT_TIME;
}

void PurchaseMenu::confirm(PriceEntry& entry) {
    if (!_callbacks.towerPurchaseCallback) {
        ErrorReporter::getInstance().reportWarning(
            "PurchaseMenu.checkClick: no callback has been set for tower purchase");
        return;
    }
    _offer.hasPurchased = true;
    callIfSet(_callbacks.towerPurchaseCallback, schoolOf(entry).school(), entry.price());
}
