#pragma once

#include "platform/display/BitmapDisplay.hpp"
#include "platform/painting/Draw.hpp"

/// Shows a picture of some art, at the art's size in units whatever the density.
class VectorCopy : public BitmapDisplay {
public:
    explicit VectorCopy(const DisplayObject& art, const DrawOptions& options = {})
        : BitmapDisplay(draw(art, options)) {}

    void copyNew(const DisplayObject& art, const DrawOptions& options = {}) { setBitmap(draw(art, options)); }
    void cropTransparentPixels() { setBitmap(bitmap()->cropped()); } // What is left moves to the display's corner.
    double copyScale() const { return bitmap()->density(); }
};
