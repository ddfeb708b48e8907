#pragma once

#include "drawing/BitmapDataAssistant.hpp"

#include <functional>
#include <string>

/// Draws many clips into the bitmap cache at once, on all cores, before a map for instance:
///
///     ClipBatch batch;
///     for (const auto& key : keys)
///         batch.add(CACHE_TOWERS, key, [&] { return library.getTower(key); }, {.density = scale});
///     batch.draw();
///
/// Then the frames are found where they would be if each clip had been drawn by itself.
class ClipBatch {
public:
    /// `makeClip` is called at once, or never when the cache or the batch has this key already. The clip is looked at
    /// here and may go afterwards.
    void add(
        std::string_view category, std::string_view key, const std::function<std::shared_ptr<Clip>()>& makeClip,
        const DrawOptions& options, const BitmapDataAssistant::Labels& labels = {}); // Without labels: all frames.
    void draw();

private:
    struct Entry {
        std::string category, key;
        std::size_t end; // Of its frames.
    };
    std::vector<Entry> _entries;
    std::vector<Snapshot> _frames; // Of all clips, one after the other.
};
