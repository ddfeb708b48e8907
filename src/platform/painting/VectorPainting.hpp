#pragma once

#include "platform/painting/Cairo.hpp"
#include "platform/painting/Vector.hpp"

// Inside this folder only.

void paintDrawing(cairo_t* to, const VectorPart& drawing, int frame, double alpha);
