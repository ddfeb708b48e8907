#pragma once

#include "drawing/FramePlayer.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/painting/Draw.hpp"

#include <optional>

/// One picture of a named child of a clip, which repeats what the child does in the clip: an animation at the price of
/// a single picture. Words that pop in, sparkles, panels that fly in.
///
///     VectorBitmapMatchMover words(*clip, "words", {.density = s}, {{"appear", Loop::No}});
///
/// The corner of the child's art must lie on its own origin. Whoever shows many copies gives each a clone.
class VectorBitmapMatchMover : public FramePlayer {
public:
    /// Draws the child as it is in the clip's last frame. With a picture it is not drawn: several movers may carry the
    /// same one, and an empty one is set later.
    ///
    /// The options' factor enlarges the picture and the way that it goes; factorX and factorY only the picture.
    VectorBitmapMatchMover(
        Clip& clip, std::string_view childNameToMatch, const DrawOptions& options,
        const std::vector<AnimationName>& animations, std::optional<Picture> picture = {});
    std::shared_ptr<VectorBitmapMatchMover> clone() const; // Starts anew, with the first animation.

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
    using Poses = std::shared_ptr<const std::vector<Pose>>; // That of frame 1 at index 0.
    VectorBitmapMatchMover(FrameSpans spans, Poses poses);
    void showFrame() override;

    Poses _poses;
    std::shared_ptr<BitmapDisplay> _display = std::make_shared<BitmapDisplay>();
    int _displayWidth = 0, _displayHeight = 0;
};
