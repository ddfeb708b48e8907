/*
 * Fills the cache again with a fixed set of icons, drawn as one batch, and with two animations of
 * each pet whose clip is loaded.
 */
#include "drawing/cache/BrackleRecacher.hpp"

#include "drawing/ClipBatch.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "settings/CacheCategories.hpp"

void BrackleRecacher::cacheTowerIcons() {
    ClipBatch icons;
    for (const std::string_view name :
         {"fire", "ice", "life", "death", "myth", "storm", "balance", "moon", "star", "sun", "dazidi", "pet"})
        icons.add(CACHE_TOWER_ICONS, name, [&] { return _towerIcons(name); }, {});
    icons.draw();
}

void BrackleRecacher::recache() {
    cacheTowerIcons();
    BitmapCacheManager& cache = BitmapCacheManager::getInstance();
    for (const auto& [artName, clip] : _pets()) {
        // Pets that share an art name are drawn once, as the first one fills the key.
        if (!clip || cache.hasBitmapData(CACHE_PETS, artName)) continue;
        cache.addBitmapData(
            CACHE_PETS, artName, BitmapDataAssistant::harvestPartialAnimationData(*clip, {"idle_left", "attack_left"}));
        // Leaves the clip on frame 1 after the drawing.
        cache.resetClip(clip);
    }
}
