/*
 * Builds the headers that stand between a product's title and its picture: a bar with symbols and
 * labels for a pet, and a row of pictures for a guardian. Both are laid out from their own origin,
 * and the panel that adds them sets their position. An unknown school is not an error in either.
 */
#include "screens/shop/purchase/DetailHeaders.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Strings.hpp"
#include "drawing/ArtDisplay.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"
#include "widgets/panels/BarBox.hpp"
#include "world/TowerLibrary.hpp"

#include <string>

namespace {

constexpr int BAR_WIDTH = 314;
constexpr int BAR_HEIGHT = 62;
constexpr double SCHOOL_SYMBOL_SIZE = 2;
// The symbols' middles lie at half the bar's height, 62 / 2 = 31, and must move with it.
constexpr Point SCHOOL_SYMBOL_MIDDLE {34, 31};
constexpr Rect SCHOOL_AREA {56, 14, 150, 34};
constexpr Point PEDIGREE_SYMBOL_MIDDLE {236, 31};
constexpr Rect PEDIGREE_AREA {254, 14, 44, 34};

constexpr double GUARDIAN_SIZE = 1.4;
constexpr double GUARDIAN_OVERLAP = 2;

} // namespace

PetDetailHeader::PetDetailHeader(std::string_view school, std::string_view pedigree) {
    setName("petHeader");
    BrackleLibraryProxy& library = artLibrary();
    add<BarBox>(BAR_WIDTH, BAR_HEIGHT);

    // The icons are looked up in lower case, while the label keeps the spelling it was given.
    const std::string key = lowerCase(school);
    if (BrackleLibraryProxy::knows(PET_TOWER_ICONS, key))
        center(add<ArtDisplay>(library.getPetTowerIcon(key), SCHOOL_SYMBOL_SIZE), SCHOOL_SYMBOL_MIDDLE);
    scaleInto(addLabel(*this, std::string(school) + " School", {}), SCHOOL_AREA);

    center(add<ArtDisplay>(library.pedigreeSymbol()), PEDIGREE_SYMBOL_MIDDLE);
    scaleInto(addLabel(*this, pedigree, {}), PEDIGREE_AREA);
}

TowerDetailHeader::TowerDetailHeader(std::string_view school) {
    setName("guardianHeader");
    const TowerDefinition* guardian = TowerLibrary::getInstance().getTowerDefinition(school);
    // The header stays in place without children, so the caller can still position and measure it.
    if (!guardian) return;
    double left = 0;
    for (int level = 0; level < ProjectSettings::maxGuardianLevel(); ++level) {
        const auto art = artLibrary().getTower(guardian->getDebugName(level));
        auto& picture = add<ArtDisplay>(art, GUARDIAN_SIZE);
        picture.setX(left);
        // Each picture begins 2 before the right edge of the last one. Pictures 40 wide would
        // start at 0, 38 and 76.
        left = rightOf(picture) - GUARDIAN_OVERLAP;
    }
}
