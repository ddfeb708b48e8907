/*
 * Paints a map from still pictures of its pieces, each drawn at the final scale so that nothing is
 * resized afterwards. Tiles come first, then the doors, then the bowl, and later pieces cover
 * earlier ones. The preview and the whole map share these steps and differ only in the background.
 */
#include "battlefield/map/MapPicture.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "battlefield/Common.hpp"
#include "battlefield/map/TileArt.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/painting/Draw.hpp"

namespace {

DrawOptions wholeScreen(double factor) {
    return {
        .canvasWidth = ProjectSettings::defaultWidth() * factor,
        .canvasHeight = ProjectSettings::defaultHeight() * factor};
}

/// The first frame of a piece. All maps of a world share it.
Picture still(const Clip& clip, std::string_view tileset, double factor) {
    // The name is the key of the cache, so it holds all that changes the picture: the world, the
    // clip and the factor.
    const std::string name = "preview " + std::string(tileset) + ' ' + clip.definition().name + ' ' + toText(factor);
    return drawOnce(name, [&] { return draw(clip, {.factor = factor}); })[0];
}

void addTiles(Container& to, const Map& map, double factor) {
    const auto add = [&](const TileArt& art) {
        // The pieces are scaled already, so only their places are multiplied: at factor 0.5, x 80
        // becomes 40.
        to.add<BitmapDisplay>(still(*art.clip, map.tileset(), factor))
            .setPosition(art.place.x * factor, art.place.y * factor);
    };
    // Tall scenery reaches over the row above, which is there by then.
    for (const AbstractMapTile* tile : allTiles(map)) {
        // An empty tile without scenery adds nothing and lets the ground show.
        if (tile->isPath())
            add(pathArt(map, *tile->asPath()));
        else if (const auto scenery = sceneryArt(map, *tile->asEmpty()))
            add(*scenery);
    }
    for (const PathStartMapTile* door : map.pathStarts()) add(doorArt(*door));
    add(bowlArt(map.pathEnd()));
}

} // namespace

Picture drawMapBackground(std::string_view tileset, double factor) {
    return still(*artLibrary().getMapBackground(tileset), tileset, factor);
}

Picture drawMapPreview(const Map& map, double factor) {
    Container tiles;
    addTiles(tiles, map, factor);
    return draw(tiles, wholeScreen(factor));
}

Picture drawWholeMap(const Map& map, double factor) {
    Container whole;
    // The background has to be added first, or it would hide the tiles.
    whole.add<BitmapDisplay>(drawMapBackground(map.tileset(), factor));
    addTiles(whole, map, factor);
    return draw(whole, wholeScreen(factor));
}
