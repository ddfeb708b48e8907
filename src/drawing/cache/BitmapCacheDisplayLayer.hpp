#pragma once

#include "drawing/Frames.hpp"
#include "framework/IUpdater.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Clip.hpp"

/// Keeps every new picture of the bitmap cache on the display for one frame, below all screens, so that a device that
/// must upload pictures does so before a screen needs them.
///
/// The layer is invisible, because software painting has nothing to upload, and the pictures would flash through fading
/// screens.
class BitmapCacheDisplayLayer : public Container, public IUpdater {
public:
    BitmapCacheDisplayLayer() { setVisible(false); }

    void addNewData(const Frames& frames);
    /// Adds the clip and steps it through all its frames. It stands on frame 1 afterwards.
    void resetClip(const std::shared_ptr<Clip>& clip);
    /// Removes the pictures that have been on the layer for a frame.
    void update(double offset) override;
    void clear();

private:
    /// A pool of displays, which is reused from its start.
    std::vector<std::shared_ptr<BitmapDisplay>> _displays;
    std::size_t _used = 0;
    bool _hasNewData = false;
    /// The next update empties the layer, unless new pictures arrive first.
    bool _removeData = false;
};
