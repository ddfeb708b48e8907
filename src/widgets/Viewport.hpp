#pragma once

#include "platform/display/Container.hpp"

/// Shows only what lies within an area, such as pages that slide past behind a frame.
class Viewport final : public Container {
public:
    /// The area is in own units.
    explicit Viewport(const Rect& area) : _area(area) {}

    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    Rect _area;
};
