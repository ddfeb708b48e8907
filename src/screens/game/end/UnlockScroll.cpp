/*
 * Builds a scroll under a heading, fills it with a row of hidden map entries, and makes them
 * visible one by one as frames pass. The constructor creates the entries in the order of the given
 * names; update() and revealAll() only switch visibility. Entries open from front to back, so the
 * last one tells whether all are shown, and there must be at least one name.
 */
#include "screens/game/end/UnlockScroll.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/map/MapPicture.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/SharedArt.hpp"
#include "widgets/Layout.hpp"
#include "widgets/UiSounds.hpp"
#include "world/MapLibrary.hpp"

#include <algorithm>

namespace {

constexpr double REVEAL_TIME = 60; // Frames.

constexpr double TOP = 63;
constexpr double ONE_MAP_HEADING_SIZE = 1.53;
constexpr double MANY_MAPS_HEADING_SIZE = 1.3;
/// The scroll begins at this share of the heading's height.
constexpr double SCROLL_START = 0.6;
/// From the middle of the scroll to the middle of its writing area.
constexpr Point WRITING_SHIFT {-15, -30};
constexpr double WRITING_WIDTH = 510;

constexpr double PREVIEW_SIZE = 0.25;
constexpr double PREVIEW_WIDTH = PREVIEW_SIZE * PLAY_WIDTH;
constexpr double ENTRY_GAP = 15;
constexpr double NAME_HEIGHT = 50;
constexpr double NAME_GAP = 4;

// The preview's drawing function keeps a reference to the map, so the map must outlive the entry.
Container& addEntry(Container& row, const Map& map) {
    auto& entry = row.add<Container>();
    entry.setName(map.debugName());
    entry.setVisible(false);

    TextField& name = addLabel(entry, onTwoLines(map.mapName()), {.size = 20, .bold = true});
    shrinkToFit(name, PREVIEW_WIDTH, NAME_HEIGHT);
    centerX(name, PREVIEW_WIDTH / 2);
    // Names end at the same height, just above the preview, however many lines they take: one 30
    // high begins at 20.
    name.setY(NAME_HEIGHT - name.height());

    entry.add<ArtDisplay>([&map] { return drawWholeMap(map, PREVIEW_SIZE); }).setY(NAME_HEIGHT + NAME_GAP);
    return entry;
}

Picture scrollPicture() {
    return pictureOf(artLibrary().mapUnlockScroll());
}

Picture headingPicture(std::size_t mapCount) {
    BrackleLibraryProxy& library = artLibrary();
    if (mapCount == 1) return pictureOf(library.textUnlockedSingleMap(), ONE_MAP_HEADING_SIZE);
    return pictureOf(library.textUnlockedMaps(), MANY_MAPS_HEADING_SIZE);
}

} // namespace

// The pictures are dropped here. What matters is that the constructor's displays ask for them
// through the same two functions, at the same sizes.
void UnlockScroll::drawAhead(std::size_t mapCount) {
    if (mapCount == 0) return;
    scrollPicture();
    headingPicture(mapCount);
}

UnlockScroll::UnlockScroll(std::span<const std::string> mapNames, double framesWaited) : _framesWaited(framesWaited) {
    setName("unlockedMaps");
    auto& scroll = add<ArtDisplay>(scrollPicture);
    auto& heading = add<ArtDisplay>([count = mapNames.size()] { return headingPicture(count); });
    centerX(heading);
    heading.setY(TOP);
    centerX(scroll);
    scroll.setY(TOP + SCROLL_START * heading.height());

    auto& row = add<Container>();
    for (const std::string& name : mapNames) {
        Container& entry = addEntry(row, *MapLibrary::getInstance().getMapByName(name));
        entry.setX(static_cast<double>(_entries.size()) * (PREVIEW_WIDTH + ENTRY_GAP));
        _entries.push_back(&entry);
    }
    // A row wider than the writing area shrinks to fit, and a narrower one keeps its size: 680
    // units give 510 / 680 = 0.75. Centring comes after this, as it depends on the final size.
    row.setScale(std::min(WRITING_WIDTH / row.width(), 1.));
    center(row, {middleOf(scroll).x + WRITING_SHIFT.x, middleOf(scroll).y + WRITING_SHIFT.y});
}

void UnlockScroll::update(double offset) {
    _framesWaited += offset;
    // The second check also guards the search below, which needs a hidden entry to find.
    if (_framesWaited < REVEAL_TIME || isAllRevealed()) return;
    _framesWaited = 0;
    (*std::ranges::find(_entries, false, &Container::visible))->setVisible(true);
    playSound("winMedal");
}

void UnlockScroll::revealAll() {
    for (Container* entry : _entries) entry->setVisible(true);
}
