#pragma once

#include "platform/display/DisplayObject.hpp"
#include "platform/painting/Bitmap.hpp"

/// Shows a picture at its size in units. With a null picture it shows nothing and has no size.
class BitmapDisplay : public DisplayObject {
public:
    explicit BitmapDisplay(Picture picture = nullptr) : _picture(std::move(picture)) {}

    const Picture& bitmap() const { return _picture; }
    /// The position and the scale are kept, so the size follows the picture.
    void setBitmap(Picture picture);
    const Rect& window() const { return _window; }
    /// Shows only this part of the picture. An empty rectangle shows all of it.
    void setWindow(const Rect& pixels);

    Rect ownBounds() const override;
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    Picture _picture;
    Rect _window;
};
