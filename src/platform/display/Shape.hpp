#pragma once

#include "platform/display/DisplayObject.hpp"
#include "platform/painting/Vector.hpp"

/// Filled polygons, rectangles and other outlines. Later ones are painted over earlier ones.
class Shape : public DisplayObject {
public:
    void addPolygon(const std::vector<Point>& corners, const Paint& paint);
    /// The corner sizes are the diameters of the corners' ellipse. Each is clamped to the rectangle's side.
    void addRectangle(const Rect& area, const Paint& paint, double cornerWidth = 0, double cornerHeight = 0);
    void addEllipse(const Rect& area, const Paint& paint);
    /// Adds any outline, which may also have a stroke.
    void add(VectorShape shape);

    Rect ownBounds() const override;
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    /// Paint lists share the drawing, so it is replaced instead of changed.
    std::shared_ptr<const VectorPart> _drawing;
    Rect _bounds;
};
