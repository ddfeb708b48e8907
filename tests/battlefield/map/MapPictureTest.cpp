/*
 * Draws each map in the library as a small preview and checks single pixels of it: roads must be
 * opaque and the ground left out, whereas the whole map keeps its background.
 */
#include "battlefield/map/MapPicture.hpp"

#include "base/Numbers.hpp"
#include "battlefield/FieldFixture.hpp"
#include "battlefield/map/TileArt.hpp"
#include "world/Definitions.hpp"
#include "world/MapLibrary.hpp"

using MapPictureTest = FieldFixture;

TEST_F(MapPictureTest, EveryPreviewShowsItsRoadsOnATransparentGround) {
    constexpr double DENSITY = 1.5, FACTOR = 0.25;
    loadDefinitions();
    ProjectSettings::getInstance().setProjectScale(DENSITY);
    const MapLibrary& maps = MapLibrary::getInstance();
    for (int i = 0; i < maps.mapCount(); ++i) {
        const Map& map = *maps.mapAt(i);
        SCOPED_TRACE(map.debugName());
        const Picture preview = drawMapPreview(map, FACTOR);
        // Pixels are units times factor times density: 640 * 0.25 * 1.5 is 240, and 480 gives 180.
        EXPECT_EQ(preview->pixelWidth(), 240);
        EXPECT_EQ(preview->pixelHeight(), 180);
        // This pixel near the lower left corner has to be free of roads and props in every map,
        // since the preview must be empty there and the whole map must show bare background.
        EXPECT_EQ(preview->pixel(1, 178), 0U);
        EXPECT_EQ(drawWholeMap(map, FACTOR)->pixel(1, 178), drawMapBackground(map.tileset(), FACTOR)->pixel(1, 178));

        // Half of a 32 unit tile is added to its edge before scaling: an edge at 64 gives (64 +
        // 16) * 0.375, which is pixel 30.
        const auto middle = [&](int edge) { return toInt((edge + 16) * FACTOR * DENSITY); };
        // Tiles that are no path pass unchecked; a path needs an alpha above 240 of 255 at its
        // middle.
        for (const AbstractMapTile* tile : allTiles(map))
            EXPECT_TRUE(!tile->isPath() || preview->pixel(middle(tile->x()), middle(tile->y())) >> 24 > 0xF0);
    }
}
