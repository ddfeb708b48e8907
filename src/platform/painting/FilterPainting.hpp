#pragma once

#include "platform/display/DisplayObject.hpp"
#include "platform/painting/Cairo.hpp"

// Only the painting code uses this header.

/// Changes the pixels of an image surface; `scale` is how many of them make one unit.
void applyFilter(cairo_surface_t* surface, const Filter& filter, double scale);
