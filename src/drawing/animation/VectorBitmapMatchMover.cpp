/*
 * Records where a named child stands and how opaque it is in every frame of a clip, then replays
 * those poses on a single bitmap display. The public constructor walks the clip once to fill the
 * poses, and showFrame() looks up the pose of the current frame. Clones share the recorded poses
 * and need no clip.
 */
#include "drawing/animation/VectorBitmapMatchMover.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "platform/display/Clip.hpp"

VectorBitmapMatchMover::VectorBitmapMatchMover(
    Clip& clip, std::string_view childNameToMatch, const DrawOptions& options,
    const std::vector<AnimationName>& animations, std::optional<Picture> picture)
    : FramePlayer(readSpans(clip, animations)) {
    const auto child = clip.childNamed(childNameToMatch);
    if (!child)
        ErrorReporter::getInstance().reportError(
            "VectorBitmapMatchMover.initialize: construction failure because no child exists with passed in name - "
            "childNameToMatch: "
            + std::string(childNameToMatch));

    // Scales a position and snaps it to whole pixels, but stores it in units. With factor 2 and
    // density 1.5, a place of 7 becomes 21 pixels, which is 14 units.
    const auto onWholePixels = [&](double place) {
        return toInt(place * options.factor * options.density) / options.density;
    };
    const int frame = clip.frame();
    auto poses = std::make_shared<std::vector<Pose>>();
    for (int i = 1; i <= clip.frameCount(); ++i) {
        clip.goToFrame(i);
        Matrix place = child->matrix();
        place.tx = onWholePixels(place.tx);
        place.ty = onWholePixels(place.ty);
        poses->push_back({place, child->alpha()});
    }
    _poses = std::move(poses);

    if (picture) {
        setBitmapData(*std::move(picture));
    } else {
        // The loop above has left the clip on its last frame, so that is the look drawn here.
        DrawOptions alone = options;
        alone.size = PixelSize::Cut;
        alone.ownPlace = false;
        _display->setBitmap(draw(*child, alone));
        const Rect art = child->ownBounds();
        _displayWidth = pixelsCut(art.width * options.factor * options.factorX);
        _displayHeight = pixelsCut(art.height * options.factor * options.factorY);
    }
    // Puts the clip back where the caller had it, after the drawing that needs the last frame.
    clip.goToFrame(frame);
    addChild(_display);
    showFrame();
}

VectorBitmapMatchMover::VectorBitmapMatchMover(FrameSpans spans, Poses poses)
    : FramePlayer(std::move(spans)), _poses(std::move(poses)) {
    addChild(_display);
    showFrame();
}

std::shared_ptr<VectorBitmapMatchMover> VectorBitmapMatchMover::clone() const {
    const std::shared_ptr<VectorBitmapMatchMover> copy(new VectorBitmapMatchMover(spans(), _poses));
    copy->_display->setBitmap(bitmapData());
    copy->_displayWidth = _displayWidth;
    copy->_displayHeight = _displayHeight;
    return copy;
}

// A null picture empties the display but keeps the last known size.
void VectorBitmapMatchMover::setBitmapData(Picture picture) {
    if (picture) {
        _displayWidth = pixelsCut(picture->width());
        _displayHeight = pixelsCut(picture->height());
    }
    _display->setBitmap(std::move(picture));
}

void VectorBitmapMatchMover::showFrame() {
    // The current frame counts from 1 across all animations, in step with the recorded poses.
    const Pose& pose = (*_poses)[static_cast<std::size_t>(currentFrame() - 1)];
    _display->setMatrix(pose.place);
    _display->setAlpha(pose.alpha);
}
