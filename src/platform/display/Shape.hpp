#pragma once

#include "platform/display/DisplayObject.hpp"
#include "platform/painting/Vector.hpp"

/// Polygons, rectangles and whatever has an outline, one upon the other.
class Shape : public DisplayObject {
public:
    void addPolygon(const std::vector<Point>& corners, const Paint& paint);
    /// Corner sizes are those of an ellipse (the radius is half of them), each at most the rectangle's side.
    void addRectangle(const Rect& area, const Paint& paint, double cornerWidth = 0, double cornerHeight = 0);
    void addEllipse(const Rect& area, const Paint& paint);
    void add(VectorShape shape); // Also with a line.
    void clear();

    Rect ownBounds() const override;
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    std::shared_ptr<const VectorPart> _drawing; // Never changed once it has been handed to a paint list.
    Rect _bounds;
};
