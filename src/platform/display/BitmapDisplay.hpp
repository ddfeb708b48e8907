#pragma once

#include "platform/display/DisplayObject.hpp"
#include "platform/painting/Bitmap.hpp"

/// Shows a picture at its size in units. Without one it shows nothing and has no size.
class BitmapDisplay : public DisplayObject {
public:
    explicit BitmapDisplay(Picture picture = nullptr) : _picture(std::move(picture)) {}

    const Picture& bitmap() const { return _picture; }
    void setBitmap(Picture picture); // Place and scale stay; the size follows the picture.
    const Rect& window() const { return _window; }
    void setWindow(const Rect& pixels); // Shows only this part of the picture; an empty one: all of it.

    Rect ownBounds() const override;
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    Picture _picture;
    Rect _window;
};
