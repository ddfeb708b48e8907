/*
 * Gathers the snapshots of many clips in one flat list, so that a single drawAll() handles them
 * together, then cuts the pictures apart by each entry's end and puts them into the cache. draw()
 * leaves the batch empty, ready for more.
 */
#include "drawing/ClipBatch.hpp"

#include "drawing/cache/BitmapCacheManager.hpp"

#include <algorithm>
#include <iterator>

void ClipBatch::add(
    std::string_view category, std::string_view key, const std::function<std::shared_ptr<Clip>()>& makeClip,
    const DrawOptions& options, const BitmapDataAssistant::Labels& labels) {
    const auto isThis = [&](const Entry& entry) { return entry.category == category && entry.key == key; };
    if (std::ranges::any_of(_entries, isThis) || BitmapCacheManager::getInstance().hasBitmapData(category, key)) return;
    const std::vector<Snapshot> frames = BitmapDataAssistant::snapshotFrames(*makeClip(), options, labels);
    std::ranges::copy(frames, std::back_inserter(_frames));
    // The end is a running total: clips of 3 and 5 frames end at 3 and 8, so draw() gives the
    // second one pictures 3 to 7.
    _entries.push_back({std::string(category), std::string(key), _frames.size()});
}

void ClipBatch::draw() {
    // Cutting by index relies on one picture per snapshot, in the same order.
    const std::vector<Picture> pictures = drawAll(_frames);
    auto first = pictures.begin();
    for (const Entry& entry : _entries) {
        const auto end = pictures.begin() + static_cast<std::ptrdiff_t>(entry.end);
        BitmapCacheManager::getInstance().addBitmapData(entry.category, entry.key, std::vector(first, end));
        first = end;
    }
    _entries.clear();
    _frames.clear();
}
