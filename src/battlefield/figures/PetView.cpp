/*
 * Puts the platform, the sign of the school and the halo, in this order, on the ground layer that
 * TowerView keeps below the figure. Only the platform depends on the level, and it is changed when
 * dress sees a new one. The preview builds the same view without a tower and paints it in the pose
 * that the constructors leave.
 */
#include "battlefield/figures/PetView.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Common.hpp"

#include <algorithm>
#include <array>

using namespace Field;

namespace {

constexpr double BLOCK = 2 * TILE;
constexpr Point FEET {BLOCK / 2, 40};

/// Levels above the last platform keep it.
std::shared_ptr<Clip> platformOf(int level) {
    using Library = BrackleLibraryProxy;
    constexpr std::array PLATFORMS {&Library::petPlatform1, &Library::petPlatform2, &Library::petPlatform3,
                                    &Library::petPlatform4, &Library::petPlatform5, &Library::petPlatform6};
    const int last = static_cast<int>(PLATFORMS.size()) - 1;
    // Levels count from 0, so 5 and all above it take the sixth platform, and a negative level
    // takes the first.
    return (artLibrary().*PLATFORMS[static_cast<std::size_t>(std::clamp(level, 0, last))])();
}

} // namespace

PetView::PetView(SheetStore& sheets, std::shared_ptr<Clip> art, const PetChoice& pet)
    : TowerView(sheets, sheets.get(std::move(art)), FEET),
      _platform(_ground.add<Sprite>(sheets.get(platformOf(pet.guardianLevel())))) {
    setName("pet");
    _ground.add<Sprite>(sheets.get(artLibrary().getPetTowerIcon(schoolName(pet.school)))).standOn(BLOCK / 2, BLOCK);
    if (pet.upgrade != PetUpgrade::None) {
        _halo =
            &_ground.add<PetHalo>(sheets, pet.upgrade == PetUpgrade::Mega ? PetHalo::Sparks::Yes : PetHalo::Sparks::No);
        _halo->setName("halo");
        // The halo's origin is its centre, so half the figure's height above the feet puts it
        // behind the middle of the pet.
        _halo->setPosition(FEET.x, FEET.y - _figure.height() / 2);
    }
    takeLevel(pet.guardianLevel());
}

void PetView::dress(const Tower& tower, double step) {
    if (tower.level() != _level) takeLevel(tower.level());
    if (_halo) _halo->update(step);
}

void PetView::takeLevel(int level) {
    _level = level;
    _platform.setSheet(_sheets.get(platformOf(level)));
}

Picture drawPetPreview(std::shared_ptr<Clip> art, School school, int level) {
    // The view keeps a reference to the store, which therefore has to be declared first and
    // destroyed last.
    SheetStore sheets;
    Container sheet;
    auto& pet = sheet.add<PetView>(sheets, std::move(art), PetChoice {.school = school, .level = level});
    // A figure 60 units tall with its feet at 40 starts at -20. The picture then grows by 20 at
    // the top, and the pet moves down to fit.
    const double overhang = std::max(0., -pet.figure().y());
    pet.setY(overhang);
    return draw(sheet, {.canvasWidth = BLOCK, .canvasHeight = BLOCK + overhang});
}
