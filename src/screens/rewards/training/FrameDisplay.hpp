#pragma once

#include "drawing/Frames.hpp"
#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"

#include <memory>

class Clip;

/// Shows one frame of a piece of the library's art. All displays of the same piece share its pictures.
class FrameDisplay : public BitmapDisplay, public IRedrawable {
public:
    explicit FrameDisplay(std::shared_ptr<Clip> art);

    const Clip& art() const { return *_art; }
    /// Shows the first frame of another piece.
    void setArt(std::shared_ptr<Clip> art);

    /// Frames count from 0.
    int frame() const { return _frame; }
    void setFrame(int frame);
    bool isAtLastFrame() const { return _frame == _frames.count() - 1; }

    void redraw() override;

private:
    std::shared_ptr<Clip> _art;
    Frames _frames;
    int _frame = 0;
};
