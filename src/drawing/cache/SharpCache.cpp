/*
 * Drops cached frames whose density differs from the drawing scale, then lets the cache draw
 * whatever is missing.
 */
#include "drawing/cache/SharpCache.hpp"

#include "base/PlayArea.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"

Frames sharpFromCache(std::string_view category, std::string_view key, const std::function<Frames()>& draw) {
    BitmapCacheManager& cache = BitmapCacheManager::getInstance();
    if (cache.hasBitmapData(category, key)) {
        const Frames cached = cache.getBitmapData(category, key);
        // The first frame's density stands for all of them, and an entry without frames is never
        // stale.
        const bool isStale = cached.count() > 0 && cached[0]->density() != drawingScale();
        if (isStale) cache.clearBitmapData(category, key);
    }
    return cache.getBitmapData(category, key, draw);
}
