#pragma once

#include "platform/painting/Cairo.hpp"
#include "platform/painting/PaintList.hpp"

/// Paints lists with cairo. Inside this folder only.
class Painter {
public:
    /// Touches only this part of the canvas, in pixels.
    Painter(cairo_t* to, const Rect& area) : _to(to), _area(area) {}
    void paint(const PaintList& list); // A list for the stage begins on black.

private:
    std::size_t firstToPaint(const PaintList& list) const;
    void paintDrawing(const PaintList::Item& item);
    void copyPicture(const PaintList::Item& item);
    void paintPicture(const PaintList::Item& item, bool isForStage);
    void paintFiltered(const PaintList::Item& item); // What was painted since the filter began.
    cairo_t* _to;
    Rect _area;
};
