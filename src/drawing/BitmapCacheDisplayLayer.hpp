#pragma once

#include "drawing/Frames.hpp"
#include "framework/IUpdater.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Clip.hpp"

/// Has every new picture of the bitmap cache on the display for one frame, below all screens, so that a device that
/// must prepare pictures does it before a screen needs them.
///
/// It is not visible: where pictures are painted by the processor there is nothing to prepare, and they would flash
/// through screens that fade.
class BitmapCacheDisplayLayer : public Container, public IUpdater {
public:
    BitmapCacheDisplayLayer() { setVisible(false); }

    void addNewData(const Frames& frames);
    void resetClip(const std::shared_ptr<Clip>& clip); // Shows all frames of the clip, which then stands on the first.
    void update(double offset) override;               // Takes off what has been shown.
    void clear();

private:
    std::vector<std::shared_ptr<BitmapDisplay>> _displays; // Used from the first one on, again and again.
    std::size_t _used = 0;
    bool _hasNewData = false;
    bool _removeData = false; // With the next update, unless something new comes first.
};
