#pragma once

#include "drawing/BitmapDataAssistant.hpp"

#include <functional>
#include <string>

/// Draws many clips into the bitmap cache at once, on all cores. The icons of the guardians are drawn so:
///
///     ClipBatch icons;
///     for (const std::string_view school : schools)
///         icons.add(CACHE_TOWER_ICONS, school, [&] { return artLibrary().getTowerIcon(school); }, {});
///     icons.draw();
///
/// Then the frames are found where they would be if each clip had been drawn by itself.
class ClipBatch {
public:
    /// Calls `makeClip` at once, unless the cache or the batch has this key already. The clip is not needed afterwards.
    /// Without labels, all frames are drawn.
    void add(
        std::string_view category, std::string_view key, const std::function<std::shared_ptr<Clip>()>& makeClip,
        const DrawOptions& options, const BitmapDataAssistant::Labels& labels = {});
    void draw();

private:
    struct Entry {
        std::string category, key;
        std::size_t end; // The index after its last frame in `_frames`.
    };
    std::vector<Entry> _entries;
    std::vector<Snapshot> _frames; // The frames of all entries, in order.
};
