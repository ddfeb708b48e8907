#pragma once

#include "drawing/BitmapDataAssistant.hpp"

/// Draws the frames of a clip and keeps them. Their size is rounded down to whole pixels.
///
/// The game does not use it: it draws with BitmapDataAssistant and keeps the frames in the BitmapCacheManager.
class VectorBitmapDataHarvester {
public:
    explicit VectorBitmapDataHarvester(Clip& clip, const DrawOptions& options = {})
        : _allBitmapData(harvestData(clip, options)) {}
    const Frames& allBitmapData() const { return _allBitmapData; }

    static Frames harvestData(Clip& clip, const DrawOptions& options = {}) {
        return BitmapDataAssistant::harvestAnimationDataOffsetFrame(clip, 1, options);
    }
    static Frames harvestPartialData(
        Clip& clip, const BitmapDataAssistant::Labels& labels, const DrawOptions& options = {}) {
        return BitmapDataAssistant::harvestPartialAnimationData(clip, labels, options);
    }

private:
    Frames _allBitmapData;
};
