#pragma once

#include "drawing/BitmapDataAssistant.hpp"

/// The frames of a clip, drawn and kept. Their size is cut to whole pixels.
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
