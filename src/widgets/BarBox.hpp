#pragma once

#include "platform/display/BitmapDisplay.hpp"

/// A cream box with a wooden border. It is drawn anew for every size, so that the border keeps its breadth.
class BarBox : public BitmapDisplay {
public:
    BarBox(int width, int height); // At least as large as its corners.

    void setWidth(double width) override;
    void setHeight(double height) override;

private:
    void drawNew(double width, double height);
};
