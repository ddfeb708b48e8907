/*
 * Paints its children inside a clip, which ends before anything else is painted.
 */
#include "widgets/Viewport.hpp"

#include "platform/painting/PaintList.hpp"

void Viewport::paintInto(PaintList& list, const Matrix& place, double alpha) const {
    list.beginClip(_area, place);
    Container::paintInto(list, place, alpha);
    list.endClip();
}
