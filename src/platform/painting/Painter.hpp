#pragma once

#include "platform/painting/Cairo.hpp"
#include "platform/painting/PaintList.hpp"

/// Paints lists with cairo. Only the painting code uses it.
class Painter {
public:
    /// Touches only this part of the canvas, in pixels.
    Painter(cairo_t* to, const Rect& area) : _to(to), _area(area) {}
    /// A list for the stage is painted on a black background.
    void paint(const PaintList& list);

private:
    std::size_t firstToPaint(const PaintList& list) const;
    void beginClip(const PaintList::Item& item);
    void paintDrawing(const PaintList::Item& item);
    void copyPicture(const PaintList::Item& item);
    void paintPicture(const PaintList::Item& item, bool isForStage);
    /// Applies the filter to everything that was painted since it began.
    void paintFiltered(const PaintList::Item& item);
    cairo_t* _to;
    Rect _area;
};
