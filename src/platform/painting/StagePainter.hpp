#pragma once

#include "platform/painting/Bitmap.hpp"

#include <cstdint>
#include <memory>
#include <vector>

class Stage;

/// Keeps a picture of the stage up to date. It paints on several threads, and only what has changed.
class StagePainter {
public:
    /// More than four threads would only wait for memory.
    explicit StagePainter(int threads = 4);
    ~StagePainter();

    /// Returns false when the picture is the same as before, so that nothing was painted.
    bool paint(const Stage& stage);

    /// The pixels as 0xRRGGBB, row after row without padding. The highest byte is undefined. The pointer is valid until
    /// the next paint().
    const std::uint32_t* pixels() const;
    int pixelWidth() const;
    int pixelHeight() const;
    /// Returns a copy of the pixels.
    Picture picture() const;
    /// Returns the areas, in pixels, that have changed. Ask right after a paint() that returned true.
    std::vector<Rect> paintedAreas() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};
