#pragma once

#include "drawing/IRedrawable.hpp"
#include "drawing/animation/VectorBitmapMatchMover.hpp"

#include <memory>

/// The market stall behind everything in the shop, which grows from its middle and shrinks back.
///
/// Drawing it sharp takes longer than a frame in a large window. So a coarse picture grows, while the sharp one is
/// drawn a strip in each frame.
class Stall final : public Container, public IRedrawable {
public:
    Stall();

    /// Returns true when the stall is fully open, and sharp.
    bool grow(double offset);
    /// One frame back. Returns true when the stall has gone.
    bool shrink();

    void redraw() override;

private:
    void beginSharpPicture();
    void drawStrip();
    void finishSharpPicture();

    std::shared_ptr<Clip> _art;
    VectorBitmapMatchMover& _mover;
    /// Null once it is finished and shown.
    std::shared_ptr<Bitmap> _sharpPicture;
    int _rowsDrawn = 0; // Pixels.
};
