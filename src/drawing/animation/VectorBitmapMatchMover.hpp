#pragma once

#include "drawing/animation/FramePlayer.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/painting/Draw.hpp"

#include <optional>

/// Moves one picture the way a named child moves in a clip, which gives an animation for the price of a single picture.
/// It is used for words that pop in, sparkles and panels that fly in.
///
///     VectorBitmapMatchMover words(*clip, "words", {.density = s}, {{"appear", Loop::No}});
///
/// The top left corner of the child's art must lie on the child's origin. To show many copies, use clone().
class VectorBitmapMatchMover : public FramePlayer {
public:
    /// Draws the child as it is in the clip's last frame, unless a picture is given. Several movers may share a
    /// picture, and a null one can be set later.
    ///
    /// The options' `factor` enlarges both the picture and its movement; `factorX` and `factorY` enlarge only the
    /// picture.
    VectorBitmapMatchMover(
        Clip& clip, std::string_view childNameToMatch, const DrawOptions& options,
        const std::vector<AnimationName>& animations, std::optional<Picture> picture = {});
    /// The clone starts from the beginning of the first animation.
    std::shared_ptr<VectorBitmapMatchMover> clone() const;

    const Picture& bitmapData() const { return _display->bitmap(); }
    void setBitmapData(Picture picture);

    /// The size of the picture at the child's scale 1, whole units.
    int displayWidth() const { return _displayWidth; }
    int displayHeight() const { return _displayHeight; }

private:
    struct Pose {
        Matrix place;
        double alpha;
    };
    using Poses = std::shared_ptr<const std::vector<Pose>>; // Frame 1 is at index 0.
    VectorBitmapMatchMover(FrameSpans spans, Poses poses);
    void showFrame() override;

    Poses _poses;
    std::shared_ptr<BitmapDisplay> _display = std::make_shared<BitmapDisplay>();
    int _displayWidth = 0, _displayHeight = 0;
};
