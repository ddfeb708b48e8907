/*
 * Paints the items of a list in order, from back to front, each one placed directly in the
 * target's pixels. Clips nest through cairo's saved states, filters through cairo's groups, so
 * begins and ends must pair up. Pictures that are shown one to one are copied by hand, run by run;
 * other pictures and all drawings go through cairo. For the stage, painting starts at the topmost
 * picture that hides everything below it.
 */
#include "platform/painting/Painter.hpp"

#include "platform/painting/FilterPainting.hpp"
#include "platform/painting/Pixels.hpp"
#include "platform/painting/VectorPainting.hpp"

#include <algorithm>
#include <cmath>

void Painter::paint(const PaintList& list) {
    std::vector<const PaintList::Item*> filters;
    cairo_save(_to);
    clipTo(_to, _area);
    // Starting in the middle leaves no clip unpaired: a picture counts as copied only if no clip
    // was open when it was added.
    for (std::size_t i = list.isForStage() ? firstToPaint(list) : 0; i < list._items.size(); ++i) {
        const PaintList::Item& item = list._items[i];
        using enum PaintList::Kind;
        switch (item.kind) {
        case Picture:
            // Only pictures and drawings are skipped when they lie outside. Begins and ends always
            // run, or the saved states and groups would no longer match.
            if (!item.box.intersected(_area).isEmpty()) paintPicture(item, list.isForStage());
            break;
        case Drawing:
            if (!item.box.intersected(_area).isEmpty()) paintDrawing(item);
            break;
        case BeginClip: beginClip(item); break;
        case EndClip: cairo_restore(_to); break;
        case BeginFilter:
            cairo_push_group(_to);
            filters.push_back(&item);
            break;
        case EndFilter:
            // The end item holds nothing but its kind, so the matrix, alpha and filter come from
            // the innermost begin.
            paintFiltered(*filters.back());
            filters.pop_back();
            break;
        }
    }
    cairo_restore(_to);
}

// Returns the index of the topmost picture that covers the whole area. Without one, clears the area to black.
std::size_t Painter::firstToPaint(const PaintList& list) const {
    const auto hidesAll = [&](const PaintList::Item& item) {
        return item.isCopied && item.box.intersected(_area) == _area && item.picture->pixels().isOpaque();
    };
    const auto found = std::find_if(list._items.rbegin(), list._items.rend(), hidesAll);
    // Turns the reverse position into an index: for the third of five items, the distance to
    // rend() is 3 and the index 2.
    if (found != list._items.rend()) return static_cast<std::size_t>(list._items.rend() - found) - 1;
    cairo_set_source_rgb(_to, 0, 0, 0);
    cairo_paint(_to);
    return 0;
}

void Painter::beginClip(const PaintList::Item& item) {
    // This state stays saved until the matching EndClip restores it.
    cairo_save(_to);
    cairo_matrix_t before;
    cairo_get_matrix(_to, &before);
    const cairo_matrix_t place = toCairo(item.place);
    cairo_transform(_to, &place);
    clipTo(_to, item.area);
    // Later items bring their full transform to pixels, so the clip's own must not stay in force.
    // The clip itself keeps its place when the matrix changes.
    cairo_set_matrix(_to, &before);
}

void Painter::paintDrawing(const PaintList::Item& item) {
    cairo_save(_to);
    if (item.edges == PaintList::Edges::Quick) {
        cairo_set_antialias(_to, CAIRO_ANTIALIAS_FAST);
        // Twice cairo's default, so curves are split into fewer lines.
        cairo_set_tolerance(_to, 0.2);
    }
    const cairo_matrix_t place = toCairo(item.place);
    cairo_transform(_to, &place);
    ::paintDrawing(_to, *item.drawing, item.frame, item.alpha);
    cairo_restore(_to);
}

// Blends two premultiplied pixels exactly as cairo does.
static std::uint32_t mixed(std::uint32_t above, std::uint32_t below) {
    const std::uint32_t rest = 255 - (above >> 24);
    const auto part = [&](std::uint32_t channels) { // Multiplies two channels by rest / 255.
        // Two channels, 16 bits apart, are handled at once. Adding 128 and then the upper byte
        // divides by 255 with rounding: 200 * 128 gives 25600, then 25728, then 25828, and the
        // upper byte is 100. The largest sum is 65407, so nothing carries into the other channel.
        channels = (channels & 0xFF00FF) * rest + 0x800080;
        return (channels + (channels >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
    };
    return above + (part(below) | part(below >> 8) << 8);
}

void Painter::copyPicture(const PaintList::Item& item) {
    const Bitmap::Pixels& pixels = item.picture->pixels();
    // The copy bypasses cairo and with it cairo's clip, so the limits to the area are applied
    // here.
    const Rect seen = Rect {item.place.tx, item.place.ty, item.area.width, item.area.height}.intersected(_area);
    const int left = static_cast<int>(seen.x);
    const int right = static_cast<int>(seen.right());
    const int bottom = static_cast<int>(seen.bottom());
    // Leads from a stored column to a canvas column: if the part begins at stored column 10 and is
    // shown at 100, dx is 90.
    const int dx = static_cast<int>(item.place.tx - item.area.x);
    const int dy = static_cast<int>(item.place.ty - item.area.y);

    cairo_surface_t* canvas = cairo_get_target(_to);
    cairo_surface_flush(canvas);
    const PixelRows rows(canvas);
    // The runs are ordered by row, so the search can jump to the first visible one, and the loop
    // can stop at the bottom. Transparent pixels belong to no run and leave the canvas as it is.
    auto run = std::ranges::lower_bound(pixels.runs, static_cast<int>(seen.y) - dy, {}, &Bitmap::Pixels::Run::y);
    for (; run != pixels.runs.end() && run->y + dy < bottom; ++run) {
        const int begin = std::max(left, run->x + dx);
        const int end = std::min(right, run->x + run->length + dx);
        if (begin >= end) continue;
        const std::uint32_t* from = pixels.row(run->y) + begin - dx;
        const std::uint32_t* const fromEnd = from + (end - begin);
        std::uint32_t* to = rows.row(run->y + dy) + begin;
        if (run->isOpaque) {
            std::copy(from, fromEnd, to);
        } else {
            std::transform(from, fromEnd, to, to, mixed);
        }
    }
    cairo_surface_mark_dirty(canvas);
}

// Returns the part of the stored pixels, or null when it is all of them.
static CairoSurface cutOut(const Bitmap::Pixels& pixels, const Rect& area) {
    const int width = static_cast<int>(area.width);
    const int height = static_cast<int>(area.height);
    // Comparing sizes is enough, since addPicture() keeps the area within the stored pixels.
    if (width == pixels.width && height == pixels.height) return nullptr;
    auto* corner = pixels.row(static_cast<int>(area.y)) + static_cast<int>(area.x);
    // Nothing is copied: the new surface points into the picture's memory and keeps its stride, so
    // the picture must outlive it.
    return CairoSurface(cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(corner), CAIRO_FORMAT_ARGB32, width, height,
        pixels.stride * static_cast<int>(sizeof *corner)));
}

// At least one pixel a side. Neighbours neither overlap nor gape, whatever they were stretched to.
static Rect roundedToPixels(const Rect& box) {
    // Edges are rounded, not the width: a box from 10.4 to 20.6 fills 10 to 21, and a neighbour
    // that starts at 20.6 starts at 21 too.
    const double left = wholePixel(box.x);
    const double top = wholePixel(box.y);
    return {left, top, std::max(1., wholePixel(box.right()) - left), std::max(1., wholePixel(box.bottom()) - top)};
}

static cairo_filter_t chooseFilter(const Matrix& place, bool isForStage) {
    // Below 0.5, more than two picture pixels fall on one target pixel along an axis; at 0.25 it
    // is four.
    const bool isSmall = std::min(std::hypot(place.a, place.b), std::hypot(place.c, place.d)) < 0.5;
    // Bilinear looks at four pixels and would lose lines; averaging all is slow, but happens once.
    return isSmall && !isForStage ? CAIRO_FILTER_GOOD : CAIRO_FILTER_BILINEAR;
}

void Painter::paintPicture(const PaintList::Item& item, bool isForStage) {
    const Bitmap::Pixels& pixels = item.picture->pixels();
    if (item.isCopied && !pixels.runs.empty()) {
        copyPicture(item);
        return;
    }
    const CairoSurface part = cutOut(pixels, item.area);
    const Matrix& m = item.place;
    const Rect shown {0, 0, item.area.width, item.area.height};
    // Quarter turns count as upright too, because their edges still run along the pixel grid.
    const bool isUpright = (m.b == 0 && m.c == 0) || (m.a == 0 && m.d == 0);
    const bool isStrip = shown.width == 1 || shown.height == 1;

    cairo_save(_to);
    // Set before the transform, as the box is in target pixels. It also bounds the padding below,
    // which would otherwise spread the edge colours without end.
    if (isUpright) clipTo(_to, roundedToPixels(m.boxOf(shown)));
    const cairo_matrix_t place = toCairo(m);
    cairo_transform(_to, &place);
    // A slanted strip is padded as well, so it is clipped to its own outline, this time in the
    // picture's pixels.
    if (!isUpright && isStrip) clipTo(_to, shown);
    cairo_set_source_surface(_to, part ? part.get() : pixels.surface.get(), 0, 0);
    cairo_pattern_t* const pattern = cairo_get_source(_to);
    // Without this the edge would fade into nothing over a whole pixel of the picture, however far that is stretched;
    // and for a picture that is only moved, several threads would share one count of references that no lock guards.
    if (isUpright || isStrip) cairo_pattern_set_extend(pattern, CAIRO_EXTEND_PAD);
    cairo_pattern_set_filter(pattern, chooseFilter(m, isForStage));
    cairo_paint_with_alpha(_to, item.alpha);
    cairo_restore(_to);
}

void Painter::paintFiltered(const PaintList::Item& item) {
    const CairoPattern group(cairo_pop_group(_to));
    cairo_surface_t* surface = nullptr;
    cairo_pattern_get_surface(group.get(), &surface);
    // The root of the determinant is the mean scale: 2 across and 8 down give 4, so a glow stays
    // equally wide in both directions.
    applyFilter(surface, *item.filter, std::sqrt(std::abs(item.place.a * item.place.d - item.place.b * item.place.c)));
    cairo_set_source(_to, group.get());
    // The alpha is applied only now, to the filtered whole. The contents were added with an alpha
    // of 1, so overlapping parts do not show through each other.
    cairo_paint_with_alpha(_to, item.alpha);
}
