/*
 * Looks for the panel's edges in the menu background and counts the cached pictures while the
 * scale changes.
 */
#include "widgets/panels/MenuBackgroundDisplay.hpp"

#include "drawing/cache/BitmapCacheManager.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/WidgetFixture.hpp"

struct MenuBackgroundDisplayTest : WidgetFixture {};

TEST_F(MenuBackgroundDisplayTest, HasAPanelOfTheWidthAskedFor) {
    // The panel is centred in 640: (640 - 590) / 2 = 25 and (640 - 614) / 2 = 13. Its last column
    // is 639 - 25 = 614.
    for (const auto& [width, left] : {std::pair {590, 25}, {614, 13}}) {
        const MenuBackgroundDisplay menu(width);
        EXPECT_EQ(menu.width(), 640);
        EXPECT_EQ(menu.height(), 480);
        const auto colour = [&](int x) { return menu.bitmap()->pixel(x, 100); };
        EXPECT_NE(colour(left - 1), 0xFF00836F);
        EXPECT_EQ(colour(left), 0xFF00836F);
        EXPECT_EQ(colour(639 - left), 0xFF00836F);
        EXPECT_EQ(colour(320), 0xFFFFFFFF);
        // A second background of the same width gets the same picture.
        EXPECT_EQ(MenuBackgroundDisplay(width).bitmap(), menu.bitmap());
    }
}

TEST_F(MenuBackgroundDisplayTest, LeavesOnePictureInTheCacheHoweverOftenTheWindowChanges) {
    const BitmapCacheManager& cache = BitmapCacheManager::getInstance();
    const MenuBackgroundDisplay first(590);
    // Counted with one background in place, so each new scale has to replace its picture and not
    // add another.
    const std::size_t pictures = cache.getCategoryData(CACHE_UI).size();
    for (const double scale : {1.1, 1.2, 0.7}) {
        ProjectSettings::getInstance().setProjectScale(scale);
        EXPECT_EQ(MenuBackgroundDisplay(590).bitmap()->density(), scale);
        EXPECT_EQ(cache.getCategoryData(CACHE_UI).size(), pictures);
    }
}
