/*
 * Shows a range circle at once and never calls popIn(), so no animation holds back the first tap.
 */
#include "hud/menus/AttackPreviewMenu.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"

AttackPreviewMenu::AttackPreviewMenu(const MenuPlace& place, double diameter) : AbstractSaleMenu(place) {
    setName("petRange");
    showRange(addRangeCircle(artLibrary().towerHitPreview()), toInt(diameter));
}
