/*
 * Makes the pages with running battles and the page with small pictures of the maps. ShowFight
 * owns a battle and its battlefield, places a pet and towers along the road, and on each update
 * spends silver, defends the end of the road and starts again after the battle is over. fightPage
 * picks the schools and the map from the page's name and ties the fight to the page's updates.
 * fightPages lists these pages under "fights".
 */
#include "assets/BrackleLibraryProxy.hpp"
#include "base/Random.hpp"
#include "battle/Battle.hpp"
#include "battlefield/Battlefield.hpp"
#include "battlefield/map/MapPicture.hpp"
#include "battlefield/map/TileArt.hpp"
#include "gallery/pages/Pages.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "world/Definitions.hpp"
#include "world/MapLibrary.hpp"

#include <algorithm>
#include <cmath>

namespace {

// This must not be the name of a school, since fightPage takes a name that findSchool does not
// know to mean all schools.
constexpr std::string_view ALL_SCHOOLS = "all-schools";

/// The point of the road at this share of the way from the first door to the bowl.
const PathMapTile& roadAt(const Map& map, double share) {
    const PathMapTile* tile = map.pathStarts().front();
    // With 40 steps from the door and a share of 0.1, 36 steps are left, and the walk stops at the
    // first tile with 36 or fewer. A share of 1 leads to the tile with distance 0.
    const double stepsLeft = tile->distanceToEnd() * (1 - share);
    while (tile->distanceToEnd() > stepsLeft) tile = tile->getNextTile();
    return *tile;
}

/// Of the tiles that pass the test, the one nearest to a tile of the road.
template <class Test> const AbstractMapTile& tileNear(const Map& map, const PathMapTile& road, Test isFit) {
    const auto distance = [&](const AbstractMapTile* tile) {
        // An unfit tile counts as endlessly far away. If no tile fits, all are equally far and the
        // first one is returned, so the caller still gets a tile.
        return isFit(*tile) ? std::hypot(tile->x() - road.x(), tile->y() - road.y()) : HUGE_VAL;
    };
    return *std::ranges::min(allTiles(map), {}, distance);
}

/// A battle that sets itself up, spends its silver on upgrades, and starts again when it is over.
class ShowFight {
public:
    ShowFight(const Map& map, std::vector<School> schools)
        : _schools(std::move(schools)), _battle(std::make_shared<Battle>(map, _random)) {
        // The pet's art and the schools are made known before drawAhead(), so that it can take
        // them into account.
        _field->setPetArt(artLibrary().getDefaultPet("greenDragon"));
        for (const School school : _schools) _field->expectSchool(school);
        _field->drawAhead();
        setUp();
    }
    // The page holds the battlefield too, so it would stay on show if it were not taken off here.
    ~ShowFight() { _field->removeFromParent(); }

    const std::shared_ptr<Battlefield>& field() const { return _field; }

    void update(double step) {
        // A restarted battle is furnished again by setUp(), which also starts it.
        if (_battle->isOver()) {
            _battle->restart();
            setUp();
        }
        // An upgrade is tried for each tower on each update and the result is not looked at; what
        // fails now is tried again next time.
        for (const Tower* tower : _battle->towers()) _battle->upgradeTower(tower->tile());
        if (std::ranges::any_of(_battle->enemies(), [](const Enemy* enemy) { return enemy->pathCountToEnd() < 3; }))
            _battle->raiseShield();
        _battle->update(step);
        _field->update(step);
    }

private:
    void setUp() {
        const Map& map = _battle->map();
        const auto hasRoom = [&](const AbstractMapTile& tile) { return _battle->hasRoomForPet(tile); };
        // The pet goes first, close to the end of the road, so that the towers have to look for
        // room around it.
        _battle->placePet(
            {.school = School::Fire, .upgrade = PetUpgrade::Mega}, tileNear(map, roadAt(map, 1), hasRoom));

        const auto isFree = [&](const AbstractMapTile& tile) { return _battle->isAvailable(tile); };
        for (std::size_t i = 0; i < _schools.size(); ++i) {
            // Three schools get the shares 0.1, 0.27 and 0.43, and the share stays below 0.6 for
            // any number of them. Each tower is placed before the next tile is sought, so isFree
            // sees the tiles already taken.
            const double share = 0.1 + 0.5 * static_cast<double>(i) / static_cast<double>(_schools.size());
            _battle->placeTower(_schools[i], tileNear(map, roadAt(map, share), isFree));
        }
        _battle->start();
    }

    // The order of these members matters: the battle is built with _random, and the battlefield
    // with the battle.
    std::vector<School> _schools;
    Random _random {1};
    std::shared_ptr<Battle> _battle;
    std::shared_ptr<Battlefield> _field = std::make_shared<Battlefield>(_battle);
};

void fightPage(GalleryPage& page) {
    loadDefinitions();
    const std::optional<School> school = findSchool(page.name());
    std::vector<School> schools(GUARDIAN_SCHOOLS.begin(), GUARDIAN_SCHOOLS.end());
    // A school's own page has three towers of that school, and the other page has one of each
    // guardian school.
    if (school) schools.assign(3, *school);
    // Life and moon only help others.
    if (school == School::Life || school == School::Moon) schools[1] = School::Myth;

    const auto& worlds = MapLibrary::getInstance().worlds();
    // Schools beyond the number of worlds begin again at the first: with 5 worlds, index 6 gets
    // world 1. The page for all schools gets the last world. The chosen world needs at least two
    // maps, as the second is used.
    const World& world = worlds[(school ? indexOf(*school) : worlds.size() - 1) % worlds.size()];
    const auto fight = std::make_shared<ShowFight>(*world.maps[1], std::move(schools));
    // Place 0 puts the battlefield beneath whatever else the page shows.
    page.addChildAt(fight->field(), 0);
    // The handler shares ownership of the fight and so keeps it alive after this function returns.
    page.onUpdate([fight](double offset) { fight->update(offset); });
}

void mapsPage(GalleryPage& page) {
    constexpr double FACTOR = 0.225;
    loadDefinitions();
    const MapLibrary& maps = MapLibrary::getInstance();
    for (int i = 0; i < maps.mapCount(); ++i) {
        const Picture picture = drawWholeMap(*maps.mapAt(i), FACTOR);
        page.addRoom(picture->width(), picture->height(), maps.mapAt(i)->mapName()).add<BitmapDisplay>(picture);
    }
}

} // namespace

std::vector<PageEntry> fightPages() {
    // "fights" is itself a contents page: it lists the entries that name it as their parent, as
    // the others here do.
    std::vector<PageEntry> pages {{"fights", contentsPage}, {ALL_SCHOOLS, fightPage, "fights"}};
    for (const School school : GUARDIAN_SCHOOLS) pages.push_back({schoolName(school), fightPage, "fights"});
    pages.push_back({"maps", mapsPage, "fights"});
    return pages;
}
