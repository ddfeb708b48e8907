#pragma once

#include "base/PlayArea.hpp"
#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"

/// A line across an old price, from the top left corner to the bottom right one. It is redrawn for every change, so a
/// new size does not change its thickness.
class Strikethrough : public BitmapDisplay, public IRedrawable {
public:
    Strikethrough(int width, int height, double density = drawingScale()) : _density(density) {
        drawNew(width, height);
    }

    /// Throws std::invalid_argument for a side below 1, and then changes nothing.
    void drawNew(int width, int height);
    void setWidth(double width) override;
    void setHeight(double height) override;
    void redraw() override;

    std::uint32_t lineColor() const { return _lineColor; }
    void setLineColor(std::uint32_t rgb);
    /// The line's thickness, measured vertically.
    int lineWidth() const { return _lineWidth; }
    void setLineWidth(int height);

private:
    double _density;
    int _width = 0, _height = 0, _lineWidth = 2;
    std::uint32_t _lineColor = 0xFF0000;
};
