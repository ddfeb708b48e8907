/*
 * Draws a slanted band into a bitmap of the display's full size. The setters all go through
 * drawNew(), which draws the whole band again from the stored colour, thickness and density. After
 * construction the density changes only in redraw(), so other changes keep the last one.
 */
#include "drawing/Strikethrough.hpp"

#include "base/Numbers.hpp"
#include "platform/display/Shape.hpp"
#include "platform/painting/Draw.hpp"

#include <stdexcept>

void Strikethrough::drawNew(int width, int height) {
    if (width < 1 || height < 1)
        throw std::invalid_argument(
            "Strikethrough.drawStrikethrough: unable to create strikethrough for a width or height less than 1.");
    const double right = width;
    const double bottom = height;
    const double line = _lineWidth;
    Shape band;
    // At 100 by 20 with a line of 2, the left edge spans 0 to 2 and the right edge 18 to 20.
    band.addPolygon({{0, 0}, {right, bottom - line}, {right, bottom}, {0, line}}, Paint::flat(_lineColor));
    setBitmap(draw(band, {.density = _density, .canvasWidth = right, .canvasHeight = bottom}));
    _width = width;
    _height = height;
}

void Strikethrough::setWidth(double width) {
    drawNew(toInt(width), _height);
}

void Strikethrough::setHeight(double height) {
    drawNew(_width, toInt(height));
}

void Strikethrough::redraw() {
    _density = drawingScale();
    drawNew(_width, _height);
}

void Strikethrough::setLineColor(std::uint32_t rgb) {
    _lineColor = rgb;
    drawNew(_width, _height);
}

void Strikethrough::setLineWidth(int height) {
    _lineWidth = height;
    drawNew(_width, _height);
}
