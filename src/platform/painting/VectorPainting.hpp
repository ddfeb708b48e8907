#pragma once

#include "platform/painting/Cairo.hpp"
#include "platform/painting/Vector.hpp"

// Only the painting code uses this header.

void paintDrawing(cairo_t* to, const VectorPart& drawing, int frame, double alpha);
