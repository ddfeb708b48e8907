/*
 * Draws single pictures directly, and animations in two steps: snapshotFrames() walks the clip and
 * records each frame, then drawAll() draws the records. The walk moves the clip itself, so it has
 * to happen in order, and the clip is back on frame 1 before any drawing starts.
 */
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
    std::vector<Snapshot> frames = snapshotFrames(clip, options);
    // Each frame takes the snapshot that starts its group: with step 3, frames 0 to 5 become 0 0 0
    // 3 3 3. A group's start keeps its own, so replacing in place loses nothing. The step must not
    // be 0.
    for (std::size_t i = 0; i < frames.size(); ++i) frames[i] = frames[i - i % static_cast<std::size_t>(step)];
    return drawAll(frames);
}

Frames BitmapDataAssistant::harvestPartialAnimationData(Clip& clip, const Labels& labels, const DrawOptions& options) {
    return drawAll(snapshotFrames(clip, options, labels));
}

std::vector<Snapshot> BitmapDataAssistant::snapshotFrames(Clip& clip, DrawOptions options, const Labels& labels) {
    std::vector<Snapshot> frames;
    if (labels.empty()) {
        // Starts wherever the clip stands, which is why it must be on frame 1.
        for (int i = 0; i < clip.frameCount(); ++i, clip.nextFrame()) frames.emplace_back(clip, options);
    } else {
        options.size = PixelSize::Cut;
    }
    for (const std::string_view label : labels) {
        clip.goToLabel(label);
        // The labelled frame is taken before the loop, whose label test would otherwise stop on
        // it. With labels on frames 1 and 4 of 6, the first gives 1 to 3 and the second 4 to 6.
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
