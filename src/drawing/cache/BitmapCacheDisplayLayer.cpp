/*
 * Holds new pictures as children until the second update after they arrive: the first update only
 * marks them for removal, the second removes them. Both flags together carry that state between
 * addNewData() and update().
 */
#include "drawing/cache/BitmapCacheDisplayLayer.hpp"

void BitmapCacheDisplayLayer::addNewData(const Frames& frames) {
    _hasNewData = true;
    // Pictures due for removal are overwritten instead, because their displays are taken again
    // from the start of the pool.
    if (_removeData) {
        _used = 0;
        _removeData = false;
    }
    for (int i = frames.count() - 1; i >= 0; --i) {
        // Skips a frame equal to its successor: A, A, B adds B and one A.
        if (i + 1 < frames.count() && frames[i] == frames[i + 1]) continue;
        if (_used == _displays.size()) _displays.push_back(std::make_shared<BitmapDisplay>());
        const auto& display = _displays[_used++];
        display->setBitmap(frames[i]);
        addChild(display);
    }
}

void BitmapCacheDisplayLayer::resetClip(const std::shared_ptr<Clip>& clip) {
    addChild(clip);
    for (int frame = 1; frame <= clip->frameCount(); ++frame) clip->goToFrame(frame);
    clip->goToFrame(1);
    _hasNewData = true;
}

void BitmapCacheDisplayLayer::update(double) {
    if (_hasNewData) {
        _hasNewData = false;
        _removeData = true;
    } else if (_removeData) {
        _removeData = false;
        removeChildren();
        for (const auto& display : _displays)
            display->setBitmap(nullptr); // The pictures may go when the cache lets go.
        _used = 0;
    }
}

void BitmapCacheDisplayLayer::clear() {
    removeChildren();
    _displays.clear();
    _used = 0;
}
