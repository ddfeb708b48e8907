#pragma once

#include "platform/painting/Bitmap.hpp"

#include <cstdint>
#include <memory>
#include <vector>

class Stage;

/// Keeps a picture of the stage up to date. It paints on several cores and only when something has changed; its memory
/// stays from frame to frame.
class StagePainter {
public:
    explicit StagePainter(int threads = 4); // More would only wait for the memory.
    ~StagePainter();

    bool paint(const Stage& stage); // False: the picture is the same as before, and nothing was painted.

    /// RRGGBB, row after row without gaps, as wide and high as the stage was when it was painted; the highest byte
    /// means nothing. Valid until the next paint().
    const std::uint32_t* pixels() const;
    int pixelWidth() const;
    int pixelHeight() const;
    Picture picture() const; // A copy.
    /// Returns the areas, in pixels, that have changed. Ask right after a paint() that returned true.
    std::vector<Rect> paintedAreas() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};
