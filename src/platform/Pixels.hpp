#pragma once

#include "platform/Bitmap.hpp"
#include "platform/Cairo.hpp"

/// The memory behind bitmaps: premultiplied 0xAARRGGBB. It may cover only a part of its bitmap; all around that part
/// the bitmap is clear.
struct Bitmap::Pixels {
    Pixels(int pixelWidth, int pixelHeight, int leftInBitmap = 0, int topInBitmap = 0); // Clear at first.

    int left, top, width, height;
    CairoSurface surface;
    std::uint32_t* first;
    int stride; // From row to row, in pixels.

    std::uint32_t* row(int y) const { return first + static_cast<std::ptrdiff_t>(y) * stride; } // 0 is the own top.
    std::uint32_t at(int x, int y) const { // Counted in the bitmap.
        x -= left, y -= top;
        return x >= 0 && y >= 0 && x < width && y < height ? row(y)[x] : 0;
    }
};

std::uint32_t premultiplied(std::uint32_t argb);
std::uint32_t straight(std::uint32_t argb);
