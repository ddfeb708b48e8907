#pragma once

#include "platform/Geometry.hpp"

#include <cairo.h>

#include <memory>

// Inside this folder only: cairo's things as objects that clean up after themselves.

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
