/*
 * Draws a framed box of variable size from a few pieces of library art. The corners keep their
 * size, while the strips and the flat middle stretch between them. The whole is rendered into this
 * object's single bitmap, so a new width or height means drawing everything again, and setting the
 * same value costs nothing.
 */
#include "widgets/panels/BarBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/display/Shape.hpp"

#include <algorithm>
#include <utility>

BarBox::BarBox(int width, int height) : _width(width), _height(height) {
    BarBox::redraw();
}

void BarBox::setWidth(double width) {
    if (std::exchange(_width, width) != width) redraw();
}

void BarBox::setHeight(double height) {
    if (std::exchange(_height, height) != height) redraw();
}

void BarBox::redraw() {
    BrackleLibraryProxy& library = artLibrary();
    const auto topCorner = library.barBox_TopCorner();
    const auto bottomCorner = library.barBox_BottomCorner();
    const double side = topCorner->width();
    const double top = topCorner->height();
    const double bottom = bottomCorner->height();
    // The box never gets smaller than its corners plus one unstretched strip. With corners 20 wide
    // and a strip of 10, a requested width of 30 gives 50, and `across` is 50 - 40 + 2 = 12.
    const double width = std::max(_width, 2 * side + library.barBox_Top()->width());
    const double height = std::max(_height, top + bottom + library.barBox_Side()->height());

    Container box;
    // The strips reach a little below the corners, so that nothing shines through where they meet.
    const double across = width - 2 * side + 2;
    const double down = height - top - bottom + 2;
    box.add<Shape>().addRectangle({side - 1, top - 1, across, down}, Paint::flat(0xFFFBEA));
    addStretched(box, library.barBox_Top(), {side - 1, 0, across, top});
    addStretched(box, library.barBox_Bottom(), {side - 1, height - bottom, across, bottom});
    addStretched(box, library.barBox_Side(), {0, top - 1, side, down});
    // The right side uses the left side's art, with a negative width measured back from the right
    // edge.
    addStretched(box, library.barBox_Side(), {width, top - 1, -side, down});
    // The corners are added last so that they cover the ends of the strips.
    addStretched(box, topCorner, {0, 0, side, top});
    addStretched(box, library.barBox_TopCorner(), {width, 0, -side, top});
    addStretched(box, bottomCorner, {0, height - bottom, side, bottom});
    addStretched(box, library.barBox_BottomCorner(), {width, height - bottom, -side, bottom});
    setBitmap(drawSharp(box));
}
