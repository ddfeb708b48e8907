#pragma once

#include "platform/display/BitmapDisplay.hpp"

/// A cream box with a wooden border. It is redrawn for every size, so that the border keeps its thickness.
class BarBox : public BitmapDisplay {
public:
    /// The size is clamped, so that the corners fit.
    BarBox(int width, int height);

    void setWidth(double width) override;
    void setHeight(double height) override;

private:
    void drawNew(double width, double height);
};
