/*
 * Replays a PaintList on a cairo context, in the list's order and clipped to one area. Begin and
 * end items must pair up and nest, because clips live on cairo's stack of saved states and filters
 * on its stack of groups. Pictures and drawings outside the area are skipped, but begin and end
 * items are not, or the stacks would lose their balance.
 */
#include "platform/Painter.hpp"

#include "platform/FilterPainting.hpp"
#include "platform/Pixels.hpp"
#include "platform/VectorPainting.hpp"

#include <algorithm>
#include <cmath>

void Painter::paint(const PaintList& list) {
    // Filters that are still open, innermost last. EndFilter takes its settings from the item that
    // began it.
    std::vector<const PaintList::Item*> filters;
    cairo_save(_to);
    cairo_rectangle(_to, _area.x, _area.y, _area.width, _area.height);
    cairo_clip(_to);
    for (const PaintList::Item& item : list._items) {
        using enum PaintList::Kind;
        switch (item.kind) {
        case Picture:
            if (!item.box.intersected(_area).isEmpty()) paintPicture(item, list.isForStage());
            break;
        case Drawing:
            if (item.box.intersected(_area).isEmpty()) break;
            cairo_save(_to);
            {
                const cairo_matrix_t place = toCairo(item.place);
                cairo_transform(_to, &place);
            }
            paintDrawing(_to, *item.drawing, item.frame, item.alpha);
            cairo_restore(_to);
            break;
        case BeginClip: {
            cairo_save(_to);
            const cairo_matrix_t place = toCairo(item.place);
            cairo_matrix_t before;
            cairo_get_matrix(_to, &before);
            cairo_transform(_to, &place);
            cairo_rectangle(_to, item.area.x, item.area.y, item.area.width, item.area.height);
            // The path already holds the transformed corners, so a turned clip stays turned.
            // Resetting the matrix keeps the items inside from being placed twice.
            cairo_set_matrix(_to, &before);
            cairo_clip(_to);
            break;
        }
        case EndClip: cairo_restore(_to); break;
        case BeginFilter:
            cairo_push_group(_to);
            filters.push_back(&item);
            break;
        case EndFilter:
            paintFiltered(*filters.back());
            filters.pop_back();
            break;
        }
    }
    cairo_restore(_to);
}

void Painter::paintPicture(const PaintList::Item& item, bool isForStage) {
    const Bitmap::Pixels& pixels = item.picture->pixels();
    const int width = static_cast<int>(item.area.width), height = static_cast<int>(item.area.height);
    CairoSurface part;
    // The item shows a part of the picture. The new surface copies nothing: with a stride of 64,
    // an area at (8, 4) starts 4 * 64 + 8 = 264 pixels after the first, and its rows stay 64
    // apart.
    if (width != pixels.width || height != pixels.height) {
        auto* corner = pixels.row(static_cast<int>(item.area.y)) + static_cast<int>(item.area.x);
        part.reset(cairo_image_surface_create_for_data(
            reinterpret_cast<unsigned char*>(corner), CAIRO_FORMAT_ARGB32, width, height,
            pixels.stride * static_cast<int>(sizeof *corner)));
    }
    cairo_surface_t* source = part ? part.get() : pixels.surface.get();

    const Matrix& m = item.place;
    const bool isOnlyMoved = m.a == 1 && m.d == 1 && m.b == 0 && m.c == 0;
    if (isOnlyMoved) {
        cairo_set_source_surface(_to, source, m.tx, m.ty);
        cairo_pattern_set_filter(cairo_get_source(_to), CAIRO_FILTER_BILINEAR);
        item.alpha < 1 ? cairo_paint_with_alpha(_to, item.alpha) : cairo_paint(_to);
        return;
    }

    cairo_save(_to);
    // Quarter turns count as upright too, since their edges still run along the pixel rows and
    // columns.
    const bool isUpright = (m.b == 0 && m.c == 0) || (m.a == 0 && m.d == 0);
    if (isUpright) {
        // Whole device pixels, at least one: neighbours neither overlap nor gape, whatever they were stretched to.
        const double left = wholePixel(item.box.x), top = wholePixel(item.box.y);
        // Set before the transform, because the box is in target coordinates. When both sides land
        // on pixel 10, the width of 0 becomes 1, so thin pictures do not vanish.
        cairo_rectangle(
            _to, left, top, std::max(1., wholePixel(item.box.right()) - left),
            std::max(1., wholePixel(item.box.bottom()) - top));
        cairo_clip(_to);
    }
    const cairo_matrix_t place = toCairo(m);
    cairo_transform(_to, &place);
    const bool isStrip = width == 1 || height == 1;
    // A turned strip is padded below, which would colour everything around it, so its own
    // rectangle has to limit it.
    if (!isUpright && isStrip) {
        cairo_rectangle(_to, 0, 0, width, height);
        cairo_clip(_to);
    }
    cairo_set_source_surface(_to, source, 0, 0);
    cairo_pattern_t* pattern = cairo_get_source(_to);
    // Without this the edge would fade into nothing over a whole pixel of the picture, however far that is stretched.
    if (isUpright || isStrip) cairo_pattern_set_extend(pattern, CAIRO_EXTEND_PAD);
    // The lengths of both transformed unit vectors count: 0.4 across and 1 down is small already.
    const bool isSmall = std::min(std::hypot(m.a, m.b), std::hypot(m.c, m.d)) < 0.5;
    // Bilinear looks at four pixels and would lose lines; averaging all is slow, but happens once.
    cairo_pattern_set_filter(pattern, isSmall && !isForStage ? CAIRO_FILTER_GOOD : CAIRO_FILTER_BILINEAR);
    cairo_paint_with_alpha(_to, item.alpha);
    cairo_restore(_to);
}

void Painter::paintFiltered(const PaintList::Item& item) {
    const CairoPattern group(cairo_pop_group(_to));
    cairo_surface_t* surface = nullptr;
    cairo_pattern_get_surface(group.get(), &surface);
    // The root of the determinant is the mean scale: 2 across and 8 down give 4. Mirroring makes
    // the determinant negative, hence the abs.
    applyFilter(surface, *item.filter, std::sqrt(std::abs(item.place.a * item.place.d - item.place.b * item.place.c)));
    cairo_set_source(_to, group.get());
    cairo_paint_with_alpha(_to, item.alpha);
}
