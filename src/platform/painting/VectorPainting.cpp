/*
 * Paints a tree of vector parts onto a cairo canvas for one frame. Each part applies its matrix
 * and clip, paints its shape and then its inner parts over it, and puts the matrix back for the
 * next one. A fading part passes its opacity into the colours if it is a single layer of paint;
 * otherwise it is painted as a group that fades as a whole.
 */
#include "platform/painting/VectorPainting.hpp"

#include <algorithm>
#include <cmath>

namespace {

// cairo transforms points as they are added to the path, so the part's matrix must be set before
// this call.
void trace(cairo_t* to, const Outline& outline) {
    cairo_new_path(to);
    const Point* next = outline.points().data();
    for (const Outline::Verb verb : outline.verbs()) {
        switch (verb) {
        case Outline::Verb::Move:
            cairo_move_to(to, next->x, next->y);
            ++next;
            break;
        case Outline::Verb::Line:
            cairo_line_to(to, next->x, next->y);
            ++next;
            break;
        case Outline::Verb::Curve:
            cairo_curve_to(to, next[0].x, next[0].y, next[1].x, next[1].y, next[2].x, next[2].y);
            next += 3;
            break;
        case Outline::Verb::Close: cairo_close_path(to); break;
        }
    }
}

void setColor(cairo_t* to, std::uint32_t rgb, double alpha) {
    cairo_set_source_rgba(to, (rgb >> 16 & 255) / 255., (rgb >> 8 & 255) / 255., (rgb & 255) / 255., alpha);
}

// Expects a paint other than None, which paintShape() makes sure of. The opacity goes into each
// stop, so a gradient can fade without a layer.
void setSource(cairo_t* to, const Paint& paint, double opacity) {
    if (paint.kind == Paint::Kind::Flat) {
        setColor(to, paint.stops[0].rgb, paint.stops[0].alpha * opacity);
        return;
    }
    const auto [from, middle, radius] = std::tie(paint.from, paint.to, paint.radius);
    const CairoPattern gradient(
        paint.kind == Paint::Kind::Linear ? cairo_pattern_create_linear(from.x, from.y, middle.x, middle.y)
                                          : cairo_pattern_create_radial(from.x, from.y, 0, middle.x, middle.y, radius));
    for (const ColorStop& stop : paint.stops)
        cairo_pattern_add_color_stop_rgba(
            gradient.get(), stop.at, (stop.rgb >> 16 & 255) / 255., (stop.rgb >> 8 & 255) / 255.,
            (stop.rgb & 255) / 255., stop.alpha * opacity);
    // The matrix of a cairo pattern leads from the shape to the gradient, the opposite way to
    // `place`.
    const cairo_matrix_t back = toCairo(paint.place.inverted());
    cairo_pattern_set_matrix(gradient.get(), &back);
    cairo_set_source(to, gradient.get());
}

void drawLine(cairo_t* to, const Stroke& line) {
    constexpr cairo_line_join_t JOINS[] = {CAIRO_LINE_JOIN_MITER, CAIRO_LINE_JOIN_ROUND, CAIRO_LINE_JOIN_BEVEL};
    constexpr cairo_line_cap_t CAPS[] = {CAIRO_LINE_CAP_BUTT, CAIRO_LINE_CAP_ROUND, CAIRO_LINE_CAP_SQUARE};
    cairo_set_line_width(to, line.width);
    cairo_set_line_join(to, JOINS[static_cast<int>(line.join)]);
    cairo_set_line_cap(to, CAPS[static_cast<int>(line.cap)]);
    // An empty list gives a solid line, and also ends the dashes of an earlier shape.
    cairo_set_dash(to, line.dashes.data(), static_cast<int>(line.dashes.size()), 0);
    cairo_stroke_preserve(to);
}

void paintShape(cairo_t* to, const VectorShape& shape, double opacity) {
    const auto isNone = [](const Paint& paint) { return paint.kind == Paint::Kind::None; };
    if (isNone(shape.fill) && isNone(shape.line.paint)) return; // It only takes up room.
    trace(to, *shape.outline);
    // One pass paints the line and the other the fill: {true, false} if the line goes first, else
    // {false, true}. Both need the path traced above, so the drawing calls preserve it.
    for (const bool line : {shape.lineFirst, !shape.lineFirst}) {
        const Paint& paint = line ? shape.line.paint : shape.fill;
        if (isNone(paint)) continue;
        setSource(to, paint, opacity);
        if (line) {
            drawLine(to, shape.line);
        } else {
            cairo_set_fill_rule(to, shape.evenOdd ? CAIRO_FILL_RULE_EVEN_ODD : CAIRO_FILL_RULE_WINDING);
            cairo_fill_preserve(to);
        }
    }
    cairo_new_path(to);
}

// One layer of paint can fade by itself; where several overlap, they fade as one picture.
bool isOneLayer(const VectorPart& part) {
    // True if the shape has either a fill or a line. With both, the inner half of the line
    // overlaps the fill, and one would show through the other.
    return part.shape && part.parts.empty()
        && (part.shape->fill.kind == Paint::Kind::None) != (part.shape->line.paint.kind == Paint::Kind::None);
}

/// The part of the box that is not clipped away, in whole pixels of the target.
Rect unclipped(cairo_t* to, const Rect& box) {
    // cairo gives these extents in the coordinates of the current matrix, so the caller sets the
    // identity first. Sides at 3.4 and 7.2 move out to 3 and 8, which keeps pixels that are
    // touched only in part.
    double left = 0, top = 0, right = 0, bottom = 0;
    cairo_clip_extents(to, &left, &top, &right, &bottom);
    left = std::max(left, std::floor(box.x));
    top = std::max(top, std::floor(box.y));
    right = std::min(right, std::ceil(box.right()));
    bottom = std::min(bottom, std::ceil(box.bottom()));
    return {left, top, right - left, bottom - top};
}

/// Paints the content on a layer of its own, which then fades as one picture. A layer takes time for each of its
/// pixels, so it gets no larger than the box that the content touches.
template <class Content>
void paintLayer(cairo_t* to, const Rect& touched, double opacity, const Content& paintContent) {
    cairo_matrix_t place;
    cairo_get_matrix(to, &place);
    cairo_save(to);
    cairo_identity_matrix(to);
    if (const Rect seen = unclipped(to, touched); !seen.isEmpty()) {
        clipTo(to, seen);
        cairo_set_matrix(to, &place);
        // The group is as large as the current clip, so the clipping has to come first.
        cairo_push_group(to);
        paintContent();
        cairo_pop_group_to_source(to);
        cairo_paint_with_alpha(to, opacity);
    }
    cairo_restore(to);
}

} // namespace

void paintDrawing(cairo_t* to, const VectorPart& part, int frame, double alpha) {
    const double opacity = part.opacityAt(frame) * alpha;
    const Matrix place = part.placeAt(frame);
    // A part squashed to a line has a matrix without an inverse, which would put the canvas into a
    // lasting error.
    if (opacity <= 0 || std::abs(place.a * place.d - place.b * place.c) < 1e-9) return;
    const auto paintContent = [&](double shapeOpacity) {
        if (part.shape) paintShape(to, *part.shape, shapeOpacity);
        // Inner parts get an alpha of 1, because this part's opacity is either full or applied by
        // the layer around them all.
        for (const auto& inner : part.parts) paintDrawing(to, *inner, frame, 1);
    };

    cairo_matrix_t before;
    cairo_get_matrix(to, &before);
    if (part.clip) cairo_save(to);
    const cairo_matrix_t matrix = toCairo(place);
    cairo_transform(to, &matrix);
    if (part.clip) {
        trace(to, *part.clip);
        cairo_clip(to);
    }
    if (opacity >= 1 || isOneLayer(part)) {
        paintContent(std::min(opacity, 1.));
    } else {
        // touchedAt() adds the part's own transform, so it needs the matrix from before
        // cairo_transform().
        const Matrix above {before.xx, before.yx, before.xy, before.yy, before.x0, before.y0};
        paintLayer(to, part.touchedAt(frame, above), opacity, [&] { paintContent(1); });
    }
    if (part.clip) cairo_restore(to);
    cairo_set_matrix(to, &before);
}
