#pragma once

#include "base/PlayArea.hpp"
#include "platform/painting/Bitmap.hpp"

#include <memory>
#include <span>
#include <vector>

class DisplayObject;
class PaintList;

/// How a broken size becomes whole pixels.
enum class PixelSize {
    StretchUp, // To the next whole pixel; the art is stretched to fill it.
    Cut,       // The last, partly covered column and row are lost.
    Round,     // Half a pixel and more counts.
};

struct DrawOptions {
    /// Pixels for one unit of the picture as shown. The picture remembers it.
    double density = drawingScale();
    double factor = 1;                        // Enlarges the art, and with it the picture as shown.
    double factorX = 1, factorY = 1;          // The same along one axis only, on top of it.
    double canvasWidth = 0, canvasHeight = 0; // Above 0: this size as shown. Art is cut off or padded, never stretched.
    PixelSize size = PixelSize::StretchUp;
    bool ownPlace = true; // False leaves out the art's own x, y and rotation.
};

/// Draws an object with all that it holds and its filters, but without its own alpha, visibility and scale. What lies
/// left of or above the origin is cut off. The object stays as it was.
Picture draw(const DisplayObject& art, const DrawOptions& options = {});

/// What an object looks like now. It can be drawn later, when the object has long moved on, and by any thread.
class Snapshot {
public:
    Snapshot(const DisplayObject& art, const DrawOptions& options);
    bool looksLike(const Snapshot& other) const; // True: both give the same picture. Nothing is drawn to find out.
    std::size_t hash() const;                    // The same for all that look alike.
    Picture draw() const;

private:
    std::shared_ptr<const PaintList> _list;
    int _pixelWidth, _pixelHeight;
    double _density;
};

/// Draws all of them, on all cores. Snapshots that look alike share one picture, and so do neighbours whose pixels turn
/// out the same.
std::vector<Picture> drawAll(std::span<const Snapshot> snapshots);
