#pragma once

#include "platform/Cairo.hpp"
#include "platform/Vector.hpp"

// Inside this folder only.

void paintDrawing(cairo_t* to, const VectorPart& drawing, int frame, double alpha);
