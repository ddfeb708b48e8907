#pragma once

#include "platform/display/BitmapDisplay.hpp"
#include "platform/painting/Draw.hpp"

/// Shows a picture of some art, at the art's size in units whatever the density.
///
/// The game does not use it: an ArtDisplay also stays sharp when the window is resized.
class VectorCopy : public BitmapDisplay {
public:
    explicit VectorCopy(const DisplayObject& art, const DrawOptions& options = {})
        : BitmapDisplay(draw(art, options)) {}

    void copyNew(const DisplayObject& art, const DrawOptions& options = {}) { setBitmap(draw(art, options)); }
    /// The remaining pixels move to the display's top left corner.
    void cropTransparentPixels() { setBitmap(bitmap()->cropped()); }
    double copyScale() const { return bitmap()->density(); }
};
