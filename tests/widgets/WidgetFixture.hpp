#pragma once

#include "drawing/cache/BitmapCacheManager.hpp"
#include "settings/CacheCategories.hpp"

#include <gtest/gtest.h>

/// Widgets keep their pictures in the bitmap cache.
struct WidgetFixture : testing::Test {
    WidgetFixture() { BitmapCacheManager::getInstance().addCategory(CACHE_UI); }
};
