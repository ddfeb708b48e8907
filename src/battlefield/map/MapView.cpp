/*
 * Builds the picture of the map once and afterwards refreshes only what the battle can change. The
 * constructor hands each sprite to one of the layers and keeps plain pointers to the scenery and
 * the bowl, which are valid only while the layers hold those children. Each update then reads the
 * battle and passes its state on to the scenery, the doors and the bowl.
 */
#include "battlefield/map/MapView.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battle/Battle.hpp"
#include "battlefield/Common.hpp"
#include "battlefield/map/TileArt.hpp"

namespace {

std::shared_ptr<Sprite> spriteOf(SheetStore& sheets, const TileArt& art) {
    auto sprite = std::make_shared<Sprite>(sheets.get(art.clip));
    sprite->setPosition(art.place.x, art.place.y);
    return sprite;
}

} // namespace

MapView::MapView(SheetStore& sheets, const Battle& battle, const Layers& layers) : _battle(battle) {
    const Map& map = battle.map();
    layers.ground.add<Sprite>(sheets.get(artLibrary().getMapBackground(map.tileset())));
    for (const AbstractMapTile* tile : allTiles(map)) {
        if (tile->isPath()) {
            layers.ground.addChild(spriteOf(sheets, pathArt(map, *tile->asPath())));
        } else if (const auto art = sceneryArt(map, *tile->asEmpty())) {
            const auto sprite = spriteOf(sheets, *art);
            sprite->setName("scenery");
            layers.standing.addChildToRow(sprite, tile->row(), InRow::Behind);
            // The tile is kept beside its sprite because the battle is asked about tiles, not
            // sprites.
            _scenery.push_back({tile, sprite.get()});
        }
    }
    for (const PathStartMapTile* door : map.pathStarts())
        _doors.emplace_back(sheets, *door, layers.standing, layers.badges);

    const auto bowl = std::make_shared<FoodBowl>(sheets, map.pathEnd());
    bowl->setName("bowl");
    layers.standing.addChildToRow(bowl, map.pathEnd().row());
    // The layer holds the bowl from here on, so the pointer stays good after the local one is
    // gone.
    _bowl = bowl.get();
}

void MapView::update(double step) {
    for (const auto& [tile, sprite] : _scenery) sprite->setVisible(_battle.showsScenery(*tile));
    for (Door& door : _doors) door.update(step, _battle.waveBadge());
    _bowl->update(_battle.food(), _battle.shieldActive());
}
