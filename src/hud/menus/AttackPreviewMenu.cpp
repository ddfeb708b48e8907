#include "hud/menus/AttackPreviewMenu.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "settings/ProjectSettings.hpp"

namespace {

constexpr double PET_SIZE = 2 * ProjectSettings::tileSize();

} // namespace

AttackPreviewMenu::AttackPreviewMenu(Point corner, double diameter)
    : AbstractSaleMenu({corner.x, corner.y, PET_SIZE, PET_SIZE}) {
    setName("petRange");
    showRange(addRangeCircle(artLibrary().towerHitPreview()), toInt(diameter));
}
