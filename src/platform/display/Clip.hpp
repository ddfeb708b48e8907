#pragma once

#include "platform/display/Container.hpp"
#include "platform/painting/Vector.hpp"

struct FrameLabel {
    std::string name;
    int frame;
};

/// What a piece of art is: read once, shared by every clip made of it.
struct ClipDefinition {
    std::string name;
    double width = 0, height = 0;   // The same in all frames; what lies outside is cut off.
    int frameCount = 1;             // 30 a second.
    std::vector<FrameLabel> labels; // In the order of their frames.
    std::vector<int> pictures;      // For each frame the frame whose pose it shows: held frames name the one held.
    std::shared_ptr<const VectorPart> drawing;

    Rect area() const { return {0, 0, width, height}; }
    int poseOf(int frame) const; // Frame itself where `pictures` is empty.

    mutable std::shared_ptr<const std::vector<struct ClipLayer>> layers; // The first clip works them out for all.
};

/// Art with numbered frames, from 1. It never plays by itself. A still picture is a clip of one frame.
///
/// What others add to it lies on top and is not cut off.
///
/// Named children stand in it as display objects of their own: the same object in every frame, only place, scale, turn
/// and alpha follow the drawing. What somebody else writes to a child stays until the frame changes.
class Clip : public Container {
public:
    explicit Clip(std::shared_ptr<const ClipDefinition> definition);

    const ClipDefinition& definition() const { return *_definition; }
    int frame() const { return _frame; }
    int frameCount() const { return _definition->frameCount; }
    void goToFrame(int frame); // Held within the clip. All children have moved when it returns.
    void nextFrame();          // Stays on the last one.

    bool hasLabel(std::string_view label) const;
    std::string_view label() const;         // Of exactly this frame, or nothing.
    void goToLabel(std::string_view label); // Throws std::out_of_range when there is none; the clip keeps its frame.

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
