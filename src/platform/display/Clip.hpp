#pragma once

#include "platform/display/Container.hpp"
#include "platform/painting/Vector.hpp"

struct FrameLabel {
    std::string name;
    int frame;
};

/// A piece of art as it was read from its file. All clips of that piece share it.
struct ClipDefinition {
    std::string name;
    /// The size is the same in all frames. What lies outside it is clipped.
    double width = 0, height = 0;
    int frameCount = 1;             // Clips play at 30 frames per second.
    std::vector<FrameLabel> labels; // Sorted by frame.
    /// For each frame, the frame whose pose it shows. The two differ while a pose is held for several frames.
    std::vector<int> pictures;
    std::shared_ptr<const VectorPart> drawing;

    Rect area() const { return {0, 0, width, height}; }
    /// Returns the frame whose pose this frame shows, which is the frame itself when `pictures` is empty.
    int poseOf(int frame) const;

    /// The first clip of this definition computes the layers, and later clips reuse them.
    mutable std::shared_ptr<const std::vector<struct ClipLayer>> layers;
};

/// Art with frames that are numbered from 1. It never plays by itself. A still picture is a clip of one frame.
///
/// Children that the caller adds lie on top and are not clipped.
///
/// Each named part of the drawing is a child object, and stays the same object in every frame. Its position, scale,
/// rotation and alpha follow the drawing; a caller's change to them lasts until the frame changes.
class Clip : public Container {
public:
    explicit Clip(std::shared_ptr<const ClipDefinition> definition);

    const ClipDefinition& definition() const { return *_definition; }
    int frame() const { return _frame; }
    int frameCount() const { return _definition->frameCount; }
    /// The frame is clamped to the clip. The children have moved when this returns.
    void goToFrame(int frame);
    /// Does nothing on the last frame.
    void nextFrame();

    bool hasLabel(std::string_view label) const;
    /// The label that stands on exactly the current frame, or an empty text.
    std::string_view label() const;
    /// Throws std::out_of_range for an unknown label, and keeps the current frame.
    void goToLabel(std::string_view label);

    Rect ownBounds() const override;
    bool isHitAt(Point place) const override;
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    void pose();
    bool isOwnPart(const DisplayObject& child) const;
    std::shared_ptr<const ClipDefinition> _definition;
    std::vector<std::shared_ptr<class ClipPart>> _parts;
    int _frame = 1;
};
