#pragma once

#include "drawing/Frames.hpp"
#include "platform/display/Clip.hpp"
#include "platform/painting/Draw.hpp"

/// Draws art into pictures. The art keeps its own scale; see DrawOptions for sizes.
///
/// Frames are drawn side by side on all cores, and frames that look alike are one picture. To draw many clips at once
/// take a ClipBatch.
namespace BitmapDataAssistant {

Picture getBitmapData(const DisplayObject& art, const DrawOptions& options = {});
Picture getScaledBitmapData(const DisplayObject& art, double factorX, double factorY, DrawOptions options = {});
Picture cropTransparentPixels(const Bitmap& picture); // To the smallest rectangle with all that can be seen.

/// Every frame of a clip that stands on its first one, where it stands again afterwards.
Frames harvestAnimationData(Clip& clip, const DrawOptions& options = {});
/// Draws only every step-th frame, and shows it for those between as well.
Frames harvestAnimationDataOffsetFrame(Clip& clip, int step, DrawOptions options = {});

/// One run of frames after the other, each from its label to the frame before the next label, whichever that is. Broken
/// sizes are cut.
/// Throws std::out_of_range when the clip lacks a label.
using Labels = std::vector<std::string_view>;
Frames harvestPartialAnimationData(Clip& clip, const Labels& labels, const DrawOptions& options = {});

/// What the frames look like, to be drawn later: all of them, or the runs of these labels.
std::vector<Snapshot> snapshotFrames(Clip& clip, DrawOptions options, const Labels& labels = {});

} // namespace BitmapDataAssistant
