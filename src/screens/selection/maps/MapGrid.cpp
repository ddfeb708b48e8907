/*
 * Fills four previews with the maps of a world and passes their taps on by place. showWorld()
 * hands each preview a function that yields its picture, so the choice between map and locked
 * picture is made when that function is called. Map pictures are kept by map, and prepareWorld()
 * can fill that store ahead of time. A world that has not been bought shows the same sale picture
 * in all four places.
 */
#include "screens/selection/maps/MapGrid.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "battlefield/map/MapPicture.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/painting/Draw.hpp"
#include "player/maps/MapProgress.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/selection/maps/MapPreview.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

#include <memory>
#include <string>

namespace {

// A whole map, PLAY_WIDTH wide, becomes exactly as wide as a preview.
constexpr double PREVIEW_SCALE = MapPreview::WIDTH / PLAY_WIDTH;
constexpr double FOR_SALE_SCALE = 0.5;

// The locked picture is laid out at the size of the screen.
constexpr double LOCK_SCALE = 2;
constexpr double LOCK_TOP = PLAY_HEIGHT / 4.;
constexpr double LOCKED_TEXT_TOP = 352;

void addEnlarged(Container& picture, const std::shared_ptr<Clip>& piece, double top) {
    piece->setScale(LOCK_SCALE);
    // The scale is set before centring, since it changes the width that is centred.
    piece->setY(top);
    centerX(*piece);
    picture.addChild(piece);
}

// All locked maps share this one drawing. It is composed at full play size and scaled down only
// when it is drawn.
Picture lockedPicture() {
    return drawOnce("lockedMapPreview", [] {
        BrackleLibraryProxy& library = artLibrary();
        Container picture;
        addStretched(picture, library.lockedBackground(), {0, 0, PLAY_WIDTH, PLAY_HEIGHT});
        addEnlarged(picture, library.lockIcon(), LOCK_TOP);
        addEnlarged(picture, library.lockedText(), LOCKED_TEXT_TOP);
        return draw(picture, {.factor = PREVIEW_SCALE});
    })[0];
}

Picture forSalePicture() {
    return drawOnce(*artLibrary().unpurchasedBackground(), FOR_SALE_SCALE)[0];
}

// The inventory knows an upgrade by its code followed directly by the map's debug name, so each
// map has items of its own.
bool ownsUpgrade(std::string_view code, const Map& map) {
    return LoginInformation::getInstance().hasInventoryItem(std::string(code) + map.debugName());
}

} // namespace

bool isMapUnlocked(const Map& map) {
    return ProjectSettings::getInstance().build.allMapsUnlocked
        || map.checkLockStatus(LoginInformation::getInstance().mapsCompleted());
}

MapGrid::MapGrid(const std::function<void(int place)>& tapped) {
    for (int place = 0; place < MAPS_PER_WORLD; ++place) {
        auto& made = add<MapPreview>();
        made.setName("map" + toText(place + 1));
        // Even places go left and odd ones right, while 0 and 1 are on top. Place 2 is therefore
        // at the bottom left and is named "map3".
        made.setX(place % 2 == 0 ? 0 : WIDTH - MapPreview::WIDTH);
        made.setY(place < 2 ? 0 : HEIGHT - MapPreview::HEIGHT);
        _taps.on(made, EventType::CLICK, [tapped, place] { tapped(place); });
        _previews.at(static_cast<std::size_t>(place)) = &made;
    }
}

void MapGrid::showWorld(const World& world) {
    deselect();
    if (!MapProgress::isWorldPurchased(world)) {
        for (MapPreview* preview : _previews) preview->setMapDisplay({.picture = forSalePicture});
        return;
    }
    for (std::size_t place = 0; place < _previews.size(); ++place) {
        const Map& map = *world.maps.at(place);
        const int score = MapScoreInformation::getInstance().getMapScore(map.debugName());
        // The function keeps a reference to the map, so the world's maps must outlive its use by
        // the preview.
        _previews[place]->setMapDisplay({
            .picture = [this, &map] { return isMapUnlocked(map) ? pictureOf(map) : lockedPicture(); },
            .name = map.mapName(),
            .score = score,
            .medal = map.findMedal(score),
            .hasEpicUpgrade = ownsUpgrade(PURCHASED_CONTENT_EPIC_UPGRADE, map),
            .hasMegaUpgrade = ownsUpgrade(PURCHASED_CONTENT_MEGA_UPGRADE, map),
        });
    }
}

// Draws at most one picture per call. With three unlocked maps still undrawn, three calls do the
// work and a fourth changes nothing. Locked maps are passed over because they do not show their
// own picture.
void MapGrid::prepareWorld(const World& world) {
    if (!MapProgress::isWorldPurchased(world)) return;
    for (const Map* map : world.maps) {
        if (!isMapUnlocked(*map) || hasPicture(*map)) continue;
        pictureOf(*map);
        return;
    }
}

bool MapGrid::hasPicture(const Map& map) const {
    const auto found = _pictures.find(&map);
    // A picture made for another drawing scale counts as missing, so it is drawn again at the
    // current one.
    return found != _pictures.end() && found->second->density() == drawingScale();
}

Picture MapGrid::pictureOf(const Map& map) {
    // An outdated picture already occupies the key, and a plain insert would leave it there.
    if (!hasPicture(map)) _pictures.insert_or_assign(&map, drawWholeMap(map, PREVIEW_SCALE));
    return _pictures.at(&map);
}

MapPreview& MapGrid::preview(int place) const {
    return *_previews.at(static_cast<std::size_t>(place));
}

void MapGrid::deselect() {
    for (MapPreview* preview : _previews) preview->setSelected(false);
}

void MapGrid::update(double offset) {
    for (MapPreview* preview : _previews) preview->update(offset);
}
