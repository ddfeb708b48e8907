/*
 * Swaps two napkins by visibility and plays the bowl's clip for the current amount of food,
 * counting its frames from the last change.
 */
#include "battlefield/map/FoodBowl.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "battlefield/Common.hpp"
#include "battlefield/map/TileArt.hpp"

using namespace Field;

FoodBowl::FoodBowl(SheetStore& sheets, const PathEndMapTile& tile)
    : _napkin(add<Sprite>(sheets.get(artLibrary().foodShieldBase()))),
      _glowingNapkin(add<Sprite>(sheets.get(artLibrary().foodShieldBaseActive()))),
      _bowl(add<Sprite>(sheets.get(bowlArt(tile).clip))) {
    for (Sprite* napkin : {&_napkin, &_glowingNapkin}) napkin->centreOn({tile.x() + HALF_TILE, tile.y() + HALF_TILE});
    _glowingNapkin.setVisible(false);
    const Point place = bowlArt(tile).place;
    _bowl.setPosition(place.x, place.y);
}

void FoodBowl::update(int food, bool isShielded) {
    _napkin.setVisible(!isShielded);
    _glowingNapkin.setVisible(isShielded);
    // When food goes from 10 to 9, "health_9" starts at frame 0. Later calls with 9 move it on.
    _age = food == _food ? _age + 1 : 0;
    _food = food;
    _bowl.showOnce("health_" + toText(food), _age);
}
