#pragma once

#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"

/// A cream box with a wooden border. It is redrawn for every size, so that the border keeps its thickness.
class BarBox : public BitmapDisplay, public IRedrawable {
public:
    /// The size is clamped, so that the corners fit.
    BarBox(int width, int height);

    void setWidth(double width) override;
    void setHeight(double height) override;
    void redraw() override;

private:
    /// The size that was asked for. The picture's own is rounded up to whole pixels.
    double _width, _height;
};
