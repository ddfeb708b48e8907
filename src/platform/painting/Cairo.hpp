#pragma once

#include "base/Geometry.hpp"

#include <cairo.h>

#include <cstdint>
#include <memory>

// Smart pointers for cairo's objects. Only the platform library uses this header.

struct CairoRelease {
    void operator()(cairo_t* canvas) const { cairo_destroy(canvas); }
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
    void operator()(cairo_pattern_t* pattern) const { cairo_pattern_destroy(pattern); }
};
using CairoCanvas = std::unique_ptr<cairo_t, CairoRelease>;
using CairoSurface = std::unique_ptr<cairo_surface_t, CairoRelease>;
using CairoPattern = std::unique_ptr<cairo_pattern_t, CairoRelease>;

inline cairo_matrix_t toCairo(const Matrix& m) {
    return {m.a, m.b, m.c, m.d, m.tx, m.ty};
}

inline void clipTo(cairo_t* canvas, const Rect& area) {
    cairo_rectangle(canvas, area.x, area.y, area.width, area.height);
    cairo_clip(canvas);
}

/// The pixels of an image surface: premultiplied 0xAARRGGBB.
struct PixelRows {
    explicit PixelRows(cairo_surface_t* surface)
        : width(cairo_image_surface_get_width(surface)), height(cairo_image_surface_get_height(surface)),
          stride(cairo_image_surface_get_stride(surface) / static_cast<int>(sizeof(std::uint32_t))),
          first(reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface))) {}

    int width, height;
    int stride; // The pixels from one row to the next.
    std::uint32_t* first;
    std::uint32_t* row(int y) const { return first + static_cast<std::ptrdiff_t>(y) * stride; }
};
