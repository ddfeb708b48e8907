#pragma once

#include "base/PlayArea.hpp"
#include "platform/display/BitmapDisplay.hpp"

/// A band across an old price, from the top left corner to the bottom right one. Every change draws it again, a new
/// width or height too: the band keeps its breadth.
class Strikethrough : public BitmapDisplay {
public:
    Strikethrough(int width, int height, double density = drawingScale()) : _density(density) {
        drawNew(width, height);
    }

    void drawNew(int width, int height); // Throws std::invalid_argument for sides below 1, and nothing changes.
    void setWidth(double width) override;
    void setHeight(double height) override;

    std::uint32_t lineColor() const { return _lineColor; }
    void setLineColor(std::uint32_t rgb);
    int lineWidth() const { return _lineWidth; } // How high the band is at its ends.
    void setLineWidth(int height);

private:
    double _density;
    int _width = 0, _height = 0, _lineWidth = 2;
    std::uint32_t _lineColor = 0xFF0000;
};
