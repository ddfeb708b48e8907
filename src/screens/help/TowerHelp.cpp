/*
 * Lets a row of icons decide which of two pages is visible: a fixed picture for the pet, or one
 * school page that is refilled for each school. Icons and the constructor both go through
 * selectTower(), which moves the marker, looks up the definition by the entry's name and switches
 * the pages.
 */
#include "screens/help/TowerHelp.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "screens/help/SchoolPage.hpp"
#include "widgets/Layout.hpp"
#include "world/TowerLibrary.hpp"

#include <iterator>

namespace {

// Each name serves as the key for the icon, the key for the definition and the name of the icon's
// container. The order is that of the icons from left to right.
constexpr std::string_view ENTRIES[] {"pet",  "myth",    "fire", "ice",  "storm", "death",
                                      "life", "balance", "moon", "star", "sun",   "dazidi"};
constexpr int ENTRY_COUNT = std::size(ENTRIES);

constexpr double PAGE_WIDTH = 554;
constexpr double PAGE_TOP = 48;
constexpr double MARKER_WIDTH = 46;
constexpr double ICON_SCALE = 2.05;
constexpr double ICON_TOP = 6;

/// Where the marker of an entry begins. The first and the last one are flush with the sides of the page.
double markerX(int index) {
    // The steps are (554 - 46) / 11, or about 46.2. The last marker begins at 508 and ends at 554.
    return index * (PAGE_WIDTH - MARKER_WIDTH) / (ENTRY_COUNT - 1);
}

} // namespace

TowerHelp::TowerHelp()
    : _petPage(add<ArtDisplay>(artLibrary().towerHelpBackingPets())), _schoolPage(add<SchoolPage>()),
      _marker(add<ArtDisplay>(artLibrary().towerTab())) {
    _petPage.setName("petPage");
    _petPage.setY(PAGE_TOP);
    _schoolPage.setY(PAGE_TOP);
    for (int index = 0; index < ENTRY_COUNT; ++index) addIcon(index);
    // This takes effect because _selected starts at -1, which is no entry.
    selectTower(0);
}

void TowerHelp::addIcon(int index) {
    auto& icon = add<Container>();
    auto& picture = icon.add<ArtDisplay>(artLibrary().getPetTowerIcon(ENTRIES[index]), ICON_SCALE);
    icon.setName(ENTRIES[index]);
    // The icon is centred on its marker: a picture 40 wide is moved 3 to the right.
    icon.setPosition(markerX(index) + (MARKER_WIDTH - picture.width()) / 2, ICON_TOP);
    icon.setPointerMode(PointerMode::Button);
    _taps.on(icon, EventType::CLICK, [this, index] { selectTower(index); });
}

void TowerHelp::selectTower(int index) {
    // Another tap on the chosen icon changes nothing, so the school page keeps its level. A
    // different school starts at its first level again.
    if (index == _selected) return;
    _selected = index;
    _marker.setX(markerX(index));

    // The pet is the one entry without a definition.
    const TowerDefinition* definition = TowerLibrary::getInstance().getTowerDefinition(ENTRIES[index]);
    _petPage.setVisible(!definition);
    _schoolPage.setVisible(definition);
    if (definition) _schoolPage.showSchool(*definition);
}

void TowerHelp::update() {
    _schoolPage.update();
}
