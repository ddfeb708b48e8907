#pragma once

#include "drawing/Frames.hpp"
#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"

#include <memory>

class Clip;

/// Shows one frame of a piece of the library's art, and stays sharp in any window. All displays of the same piece share
/// its pictures.
class FrameDisplay : public BitmapDisplay, public IRedrawable {
public:
    /// Shows the first frame, enlarged by the factor.
    explicit FrameDisplay(std::shared_ptr<Clip> art, double factor = 1);

    const Clip& art() const { return *_art; }
    /// Shows the first frame of another piece.
    void setArt(std::shared_ptr<Clip> art);

    /// Frames count from 0.
    int frame() const { return _frame; }
    void setFrame(int frame);
    int lastFrame() const { return _frames.count() - 1; }
    bool isAtLastFrame() const { return _frame == lastFrame(); }
    /// For art that shows a level: 0 gives the first frame, and only 1 gives the last.
    void setProgress(double share);

    void redraw() override;

private:
    std::shared_ptr<Clip> _art;
    double _factor;
    Frames _frames;
    int _frame = 0;
};
