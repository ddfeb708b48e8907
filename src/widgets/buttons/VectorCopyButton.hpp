#pragma once

#include "drawing/Frames.hpp"
#include "drawing/IRedrawable.hpp"
#include "drawing/animation/VectorBitmapAnimator.hpp"
#include "widgets/buttons/IButton.hpp"

/// A button made of a clip: its frames from the label "over" on play forward when it lights up, and back again.
/// On a touch screen, where no pointer will ever come over it, it is lit until its first update.
class VectorCopyButton : public IButton, public IRedrawable {
public:
    /// Draws the clip at the drawing scale, enlarged by the factor.
    explicit VectorCopyButton(Clip& clip, double factor = 1);
    /// Reuses the frames that another button has drawn of the same clip.
    VectorCopyButton(const Clip& clip, Frames frames);

    void update(double offset) override;
    void displayOffState() override;
    void displayOverState() override;
    void reset() override;
    /// Only a button that drew its own frames, from a clip that is held by a shared pointer, can do this.
    void redraw() override;

    const Frames& bitmapDataArray() const { return _animationData; }

private:
    bool soundsUnderFingers() const override { return false; }
    void showFrame() { _animationDisplay->setBitmap(_animationData[_animator.bitmapArrayFrame()]); }

    std::shared_ptr<Clip> _clip;
    double _factor = 1;
    Frames _animationData;
    VectorBitmapAnimator _animator;
    std::shared_ptr<BitmapDisplay> _animationDisplay = std::make_shared<BitmapDisplay>();
};
