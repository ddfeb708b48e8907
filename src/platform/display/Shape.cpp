/*
 * Collects outlines with their paint into one drawing and hands it to the paint list. The polygon,
 * rectangle and ellipse methods each build an outline and pass it to add(), which also widens the
 * stored bounds, so ownBounds() has nothing to compute.
 */
#include "platform/display/Shape.hpp"

#include "platform/painting/PaintList.hpp"

void Shape::addPolygon(const std::vector<Point>& corners, const Paint& paint) {
    Outline outline;
    for (const Point& corner : corners) {
        if (outline.isEmpty()) {
            outline.moveTo(corner.x, corner.y);
        } else {
            outline.lineTo(corner.x, corner.y);
        }
    }
    outline.close();
    add({.outline = std::make_shared<const Outline>(std::move(outline)), .fill = paint});
}

void Shape::addRectangle(const Rect& area, const Paint& paint, double cornerWidth, double cornerHeight) {
    Outline outline;
    outline.addRectangle(area, cornerWidth, cornerHeight);
    add({.outline = std::make_shared<const Outline>(std::move(outline)), .fill = paint});
}

void Shape::addEllipse(const Rect& area, const Paint& paint) {
    Outline outline;
    outline.addEllipse(area);
    add({.outline = std::make_shared<const Outline>(std::move(outline)), .fill = paint});
}

void Shape::add(VectorShape shape) {
    auto part = std::make_shared<VectorPart>();
    part->shape = std::make_shared<VectorShape>(std::move(shape));
    // Must come before `part` is moved into the drawing below.
    _bounds = _bounds.united(part->boundsAt(1));
    // Only the list of parts is copied, since the parts themselves are held by pointer. A paint
    // list that still holds the old drawing does not see the new part.
    auto grown = _drawing ? std::make_shared<VectorPart>(*_drawing) : std::make_shared<VectorPart>();
    grown->parts.push_back(std::move(part));
    _drawing = std::move(grown);
    noteChange();
}

Rect Shape::ownBounds() const {
    return _bounds;
}

void Shape::paintInto(PaintList& list, const Matrix& place, double alpha) const {
    list.addDrawing(_drawing, 1, place, alpha);
}
