#include "drawing/BitmapDataAssistant.hpp"

Picture BitmapDataAssistant::getBitmapData(const DisplayObject& art, const DrawOptions& options) {
    return draw(art, options);
}

Picture BitmapDataAssistant::getScaledBitmapData(
    const DisplayObject& art, double factorX, double factorY, DrawOptions options) {
    options.factorX = factorX;
    options.factorY = factorY;
    return draw(art, options);
}

Picture BitmapDataAssistant::cropTransparentPixels(const Bitmap& picture) {
    return picture.cropped();
}

Frames BitmapDataAssistant::harvestAnimationData(Clip& clip, const DrawOptions& options) {
    return drawAll(snapshotFrames(clip, options));
}

Frames BitmapDataAssistant::harvestAnimationDataOffsetFrame(Clip& clip, int step, DrawOptions options) {
    options.size = PixelSize::Cut;
    return drawAll(snapshotFrames(clip, options, {}, step));
}

Frames BitmapDataAssistant::harvestPartialAnimationData(Clip& clip, const Labels& labels, DrawOptions options) {
    options.size = PixelSize::Cut;
    return drawAll(snapshotFrames(clip, options, labels));
}

std::vector<Snapshot> BitmapDataAssistant::snapshotFrames(
    Clip& clip, const DrawOptions& options, const Labels& labels, int step) {
    std::vector<Snapshot> frames;
    if (labels.empty()) {
        for (int i = 0; i < clip.frameCount(); ++i, clip.nextFrame())
            frames.push_back(i % step == 0 ? Snapshot(clip, options) : frames.back());
    }
    for (const std::string_view label : labels) {
        clip.goToLabel(label);
        frames.emplace_back(clip, options);
        while (clip.frame() < clip.frameCount()) {
            clip.nextFrame();
            if (!clip.label().empty()) break;
            frames.emplace_back(clip, options);
        }
    }
    clip.goToFrame(1);
    return frames;
}
