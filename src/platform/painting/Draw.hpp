#pragma once

#include "base/PlayArea.hpp"
#include "platform/painting/Bitmap.hpp"

#include <memory>
#include <span>
#include <vector>

class DisplayObject;
class PaintList;

/// How a fractional size is rounded to whole pixels.
enum class PixelSize {
    StretchUp, // Rounds up, and stretches the art to fill the picture.
    Cut,       // Rounds down, and loses the partly covered column and row.
    Round,     // Rounds to the nearest pixel.
};

struct DrawOptions {
    /// Pixels for one unit of the picture as shown. The picture remembers it.
    double density = drawingScale();
    /// Enlarges the art, and with it the size at which the picture is shown.
    double factor = 1;
    /// These enlarge one axis each, in addition to `factor`.
    double factorX = 1, factorY = 1;
    /// A value above 0 fixes that side of the picture, in units. The art is then clipped or padded, never stretched.
    double canvasWidth = 0, canvasHeight = 0;
    PixelSize size = PixelSize::StretchUp;
    /// When this is false, the art's own x, y and rotation are ignored.
    bool ownPlace = true;
};

/// Draws an object with its children and filters, ignoring its own alpha, visibility and scale. What lies left of or
/// above the origin is clipped. The object is not changed.
Picture draw(const DisplayObject& art, const DrawOptions& options = {});

/// Records what an object looks like now. Any thread can draw it later, even after the object has changed.
class Snapshot {
public:
    Snapshot(const DisplayObject& art, const DrawOptions& options);
    /// Whether both would give the same picture. Nothing is drawn to find out.
    bool looksLike(const Snapshot& other) const;
    /// Snapshots that look alike have the same hash.
    std::size_t hash() const;
    Picture draw() const;

private:
    std::shared_ptr<const PaintList> _list;
    int _pixelWidth, _pixelHeight;
    double _density;
};

/// Draws the snapshots on all cores. Those that look alike share one picture, and so do neighbours whose pixels turn
/// out equal.
std::vector<Picture> drawAll(std::span<const Snapshot> snapshots);
