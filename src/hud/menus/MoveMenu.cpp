/*
 * Builds a menu with a single entry that offers to move a tower for its move cost. The constructor
 * binds the tower first, because addEntry reads its definition, cost and level, and pops the menu
 * in last, when the entry's height is known. After that checkTowerAvailability refreshes the entry
 * from the silver and the tower's building state, select shows the tower's range, and confirm
 * hands the price to the move callback.
 */
#include "hud/menus/MoveMenu.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "battle/Tower.hpp"
#include "drawing/SharedArt.hpp"
#include "hud/menus/MenuArt.hpp"
#include "platform/text/TextField.hpp"

#include <cmath>

namespace {

constexpr Point BAR {67, 5};
constexpr Rect DESCRIPTION {89, 7, 132, 40};
constexpr Point MOVE_ARROW {18, 0};
constexpr double MOVE_ARROW_SIZE = 0.71;

/// What stands behind the icon: an arrow that points at a bar with the offer in words.
std::shared_ptr<Container> makeDescription(int level) {
    const auto description = std::make_shared<Container>();
    addArt(
        *description, [] { return statBar(SMALL_STAT_BAR); }, BAR);
    // Levels count from 0 but are worded from 1, so a tower at level 0 reads as level 1.
    auto& words = description->add<TextField>(
        TextFormat {.font = "Verdana", .size = 14, .align = Align::Center},
        "Move your level " + toText(level + 1) + " tower here.");
    words.setWordWrap(true);
    words.setPosition(DESCRIPTION.x, DESCRIPTION.y);
    words.setWidth(DESCRIPTION.width);
    words.setHeight(DESCRIPTION.height);
    addArt(*description, stillOf(artLibrary().arrowBounceRight(), MOVE_ARROW_SIZE), MOVE_ARROW);
    return description;
}

} // namespace

MoveMenu::MoveMenu(const MenuPlace& place, const Tower& tower, const HudCallbacks& callbacks)
    : AbstractSaleMenu(place), _tower(tower), _callbacks(callbacks),
      _hitPreview(addRangeCircle(artLibrary().towerHitPreview())), _entry(addEntry()) {
    setName("moveMenu");
    popIn(std::round(_entry.height()));
}

PriceEntry& MoveMenu::addEntry() {
    const PictureSource icon = stillOf(artLibrary().getTowerIcon(_tower.definition().name()));
    auto& entry = menuContainer().add<PriceEntry>("move", icon, PriceEntry::Tag::Cost, _tower.moveCost());
    // Index 0 puts the description behind the icon, which the entry has already added as its own
    // first child.
    entry.addChildAt(makeDescription(_tower.level()), 0);
    return entry;
}

void MoveMenu::checkTowerAvailability(int silver) {
    _entry.checkAvailability(silver, _tower.building());
}

void MoveMenu::select(PriceEntry&, Point) {
    showRange(_hitPreview, _tower.visualAttackRadius());
}

void MoveMenu::confirm(PriceEntry& entry) {
    callIfSet(_callbacks.towerMoveCallback, entry.price());
}
