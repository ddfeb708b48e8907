/*
 * Shows a map's waves, silver and difficulty, and marks which schools it has. Each school icon has
 * a cover: for ordinary schools setMapInfo() shows it when the map lacks the school, and for
 * premium ones checkDLCSellPointDisplay() shows it while the item is not owned. The premium tray
 * opens the shop as long as something on it is locked.
 */
#include "screens/selection/maps/MapInformationDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/SharedArt.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ItemCodes.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>
#include <memory>
#include <utility>

namespace {

constexpr double TEXT_SIZE = 17;
constexpr double LINE_HEIGHT = 22;
constexpr double FIGURE_GAP = 8;
constexpr double ICON_SCALE = 1.814;
constexpr double SMALL_LOCK_SCALE = 0.23;
constexpr double VEIL_ALPHA = 0.7;
constexpr Point LOCK {18, -4}; // From the corner of its icon.
constexpr Point PREMIUM_TRAY {12, 136};

// An empty sku marks an ordinary school. It decides the parent, the kind of cover and which method
// controls that cover.
struct IconPlace {
    School school;
    Point place;
    std::string_view sku {};
};

/// The premium schools are placed on their tray, the others on the panel.
constexpr IconPlace ICONS[] {
    {School::Myth, {18, 52}},
    {School::Fire, {62, 52}},
    {School::Ice, {106, 52}},
    {School::Storm, {150, 52}},
    {School::Death, {40, 90}},
    {School::Life, {84, 90}},
    {School::Balance, {128, 90}},
    {School::Moon, {9, 7}, PURCHASED_CONTENT_TOWER_MOON},
    {School::Star, {51, 7}, PURCHASED_CONTENT_TOWER_STAR},
    {School::Sun, {93, 7}, PURCHASED_CONTENT_TOWER_SUN},
    {School::Dazidi, {135, 7}, PURCHASED_CONTENT_TOWER_DAZIDI},
};

} // namespace

// Premium places count from the tray's corner, so Moon at 9, 7 lies at 21, 143 on the panel. The
// locks are checked last, because the check goes through the icons added before it.
MapInformationDisplay::MapInformationDisplay(std::function<void()> openShop) : _openShop(std::move(openShop)) {
    _premium.setName("premiumSchools");
    _premium.setPosition(PREMIUM_TRAY.x, PREMIUM_TRAY.y);
    _premium.add<ArtDisplay>(artLibrary().newTowerBack());
    for (const IconPlace& icon : ICONS) addIcon(icon.sku.empty() ? *this : _premium, icon.school, icon.sku, icon.place);
    checkDLCSellPointDisplay();
}

MapInformationDisplay::Figure MapInformationDisplay::addFigure(std::string_view label) {
    return {
        .label = addLabel(*this, label, {.size = TEXT_SIZE, .bold = true}),
        .value = addLabel(*this, "", {.size = TEXT_SIZE, .align = Align::Left}),
    };
}

// Returns the right edge of the value, so that another figure can follow on the same line.
double MapInformationDisplay::Figure::show(std::string_view text, Point place) {
    label.setPosition(place.x, place.y);
    value.setText(text);
    value.setPosition(rightOf(label), place.y);
    return rightOf(value);
}

void MapInformationDisplay::addIcon(Container& parent, School school, std::string_view sku, Point place) {
    BrackleLibraryProxy& library = artLibrary();
    auto& icon = parent.add<Container>();
    icon.setName(schoolName(school));
    icon.setPosition(place.x, place.y);
    addArt(icon, stillOf(library.getPetTowerIcon(schoolName(school)), ICON_SCALE));

    auto& cover = icon.add<Container>();
    cover.setName(sku.empty() ? "veil" : "lock");
    // The cover is a white tower icon at 70 percent, laid over the coloured one to make it look
    // faded.
    addArt(cover, stillOf(library.getPetTowerIcon("white"), ICON_SCALE)).setAlpha(VEIL_ALPHA);
    if (!sku.empty()) addArt(cover, stillOf(library.lockIcon(), SMALL_LOCK_SCALE)).setPosition(LOCK.x, LOCK.y);
    _icons.push_back({school, sku, &cover});
}

void MapInformationDisplay::setMapInfo(const Info& map) {
    // The silver figure moves with the length of the waves text: if that ends at 90, silver starts
    // at 98.
    const double wavesEnd = _waves.show(map.waves, {0, 0});
    _silver.show(map.silver, {wavesEnd + FIGURE_GAP, 0});
    _difficulty.show(map.difficulty, {0, LINE_HEIGHT});
    for (const Icon& icon : _icons) {
        if (icon.sku.empty()) icon.cover->setVisible(std::ranges::find(map.schools, icon.school) == map.schools.end());
    }
}

// One missing item is enough to make the whole tray a button. Call this again after a purchase to
// bring the locks up to date.
void MapInformationDisplay::checkDLCSellPointDisplay() {
    bool isAnyLocked = false;
    for (const Icon& icon : _icons) {
        if (icon.sku.empty()) continue;
        const bool isLocked = !LoginInformation::getInstance().hasInventoryItem(icon.sku);
        icon.cover->setVisible(isLocked);
        isAnyLocked = isAnyLocked || isLocked;
    }
    _premium.setPointerMode(isAnyLocked ? PointerMode::Button : PointerMode::OneTarget);
    // Assigning an empty Listening replaces the old one, so the tray no longer opens the shop once
    // everything is owned.
    _premiumTaps = isAnyLocked ? _premium.on(EventType::CLICK, _openShop) : Listening();
}
