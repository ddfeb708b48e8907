#pragma once

#include "platform/painting/Bitmap.hpp"
#include "platform/painting/Cairo.hpp"

#include <vector>

/// The memory behind bitmaps. It may cover only a part of its bitmap; all around that part the bitmap is clear.
struct Bitmap::Pixels : PixelRows {
    Pixels(int pixelWidth, int pixelHeight, int leftInBitmap = 0, int topInBitmap = 0); // Clear at first.

    int left, top; // In the bitmap.
    CairoSurface surface;
    std::vector<std::string> texts; // See Bitmap::texts().

    std::uint32_t at(int x, int y) const { // Counted in the bitmap.
        x -= left, y -= top;
        return x >= 0 && y >= 0 && x < width && y < height ? row(y)[x] : 0;
    }
    void copy(const Pixels& from, int x, int y); // Both counted in their bitmaps; replaces all that `from` covers.

    /// Neighbours in a row that can be seen, all of them opaque or none. Those that are need not be mixed with what
    /// lies below, which halves the time that painting takes.
    struct Run {
        std::int16_t x, y, length;
        bool isOpaque;
    };
    std::vector<Run> findRuns() const; // From top to bottom.
    std::vector<Run> runs;             // Kept by pictures that will no longer change; else empty.
    bool isOpaque() const;             // Only runs can tell.

private:
    Pixels(CairoSurface made, int leftInBitmap, int topInBitmap);
};

std::uint32_t premultiplied(std::uint32_t argb);
std::uint32_t straight(std::uint32_t argb);
