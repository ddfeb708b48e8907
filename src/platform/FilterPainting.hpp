#pragma once

#include "platform/Cairo.hpp"
#include "platform/DisplayObject.hpp"

// Inside this folder only.

/// Changes the pixels of an image surface; `scale` is how many of them make one unit.
void applyFilter(cairo_surface_t* surface, const Filter& filter, double scale);
