#pragma once

#include "platform/painting/Bitmap.hpp"
#include "platform/painting/Cairo.hpp"

#include <vector>

/// The memory of a bitmap. It may cover only a part of the bitmap, which is transparent everywhere else.
struct Bitmap::Pixels : PixelRows {
    /// The new pixels are transparent.
    Pixels(int pixelWidth, int pixelHeight, int leftInBitmap = 0, int topInBitmap = 0);

    /// The position of these pixels in the bitmap.
    int left, top;
    CairoSurface surface;
    std::vector<std::string> texts; // See Bitmap::texts().

    /// The position is counted in the whole bitmap. Returns 0 outside these pixels.
    std::uint32_t at(int x, int y) const {
        x -= left;
        y -= top;
        return x >= 0 && y >= 0 && x < width && y < height ? row(y)[x] : 0;
    }
    /// Overwrites these pixels with the others, whose bitmap is placed at (x, y) in this one's.
    void copy(const Pixels& from, int x, int y);

    /// Adjacent visible pixels of one row that are either all opaque or all translucent. Opaque runs are copied without
    /// blending, which halves the time of painting.
    struct Run {
        std::int16_t x, y, length;
        bool isOpaque;
    };
    /// Returns the runs from top to bottom.
    std::vector<Run> findRuns() const;
    /// Only a trimmed picture, which no longer changes, has its runs stored here.
    std::vector<Run> runs;
    /// Returns false when the runs are not stored.
    bool isOpaque() const;

private:
    Pixels(CairoSurface made, int leftInBitmap, int topInBitmap);
};

std::uint32_t premultiplied(std::uint32_t argb);
std::uint32_t straight(std::uint32_t argb);
