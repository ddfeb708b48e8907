#pragma once

#include "drawing/Frames.hpp"
#include "platform/display/Clip.hpp"
#include "platform/painting/Draw.hpp"

/// Draws art into pictures. The art's own scale is ignored; DrawOptions sets the size.
///
/// Frames are drawn in parallel, and frames that look alike share one picture. To draw many clips at once, use a
/// ClipBatch.
namespace BitmapDataAssistant {

Picture getBitmapData(const DisplayObject& art, const DrawOptions& options = {});
Picture getScaledBitmapData(const DisplayObject& art, double factorX, double factorY, DrawOptions options = {});
/// Crops to the smallest rectangle that has all visible pixels.
Picture cropTransparentPixels(const Bitmap& picture);

/// Draws all frames. The clip must stand on frame 1, and stands there again afterwards.
Frames harvestAnimationData(Clip& clip, const DrawOptions& options = {});
/// Draws only every step-th frame, and shows it for those between as well.
Frames harvestAnimationDataOffsetFrame(Clip& clip, int step, DrawOptions options = {});

using Labels = std::vector<std::string_view>;
/// Draws the frames of each label in turn, up to the frame before the clip's next label. Sizes are rounded down to
/// whole pixels. Throws std::out_of_range when the clip lacks a label.
Frames harvestPartialAnimationData(Clip& clip, const Labels& labels, const DrawOptions& options = {});

/// Takes snapshots to draw later: of all frames, or of the frames of these labels.
std::vector<Snapshot> snapshotFrames(Clip& clip, DrawOptions options, const Labels& labels = {});

} // namespace BitmapDataAssistant
