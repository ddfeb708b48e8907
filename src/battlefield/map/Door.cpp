/*
 * Puts the door among the standing things of its row and the badge in a layer of its own, then
 * updates both through plain pointers.
 */
#include "battlefield/map/Door.hpp"

#include "battlefield/map/TileArt.hpp"

namespace {

/// From the top left corner of the door.
constexpr Point BADGE {20, -25};

} // namespace

Door::Door(SheetStore& sheets, const PathStartMapTile& tile, RowContainer& standing, Container& badges)
    : _badge(&badges.add<WaveCounter>(0)) {
    const auto [clip, place] = doorArt(tile);
    const auto door = std::make_shared<Sprite>(sheets.get(clip));
    door->setPosition(place.x, place.y);
    standing.addChildToRow(door, tile.row());
    // The pointer holds only as long as the row container keeps the door.
    _door = door.get();
    _badge->setName("wavesLeft");
    _badge->setPosition(place.x + BADGE.x, place.y + BADGE.y);
}

void Door::update(double step, int wavesLeft) {
    _age += step;
    _door->showLooped("idle", _age);
    _badge->setWave(wavesLeft);
}
