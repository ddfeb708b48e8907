/*
 * Holds a picture and an optional window onto it, and notes a change only when one of them really
 * becomes different.
 */
#include "platform/display/BitmapDisplay.hpp"

#include "platform/painting/PaintList.hpp"

void BitmapDisplay::setBitmap(Picture picture) {
    if (picture == _picture) return;
    _picture = std::move(picture);
    noteChange();
}

void BitmapDisplay::setWindow(const Rect& pixels) {
    if (pixels == _window) return;
    _window = pixels;
    noteChange();
}

// The window is in pixels, the bounds are in units: 200 pixels at density 2 are 100 units.
Rect BitmapDisplay::ownBounds() const {
    if (!_picture) return {};
    const Rect all {0, 0, _picture->width(), _picture->height()};
    return _window.isEmpty()
        ? all
        : all.intersected({0, 0, _window.width / _picture->density(), _window.height / _picture->density()});
}

void BitmapDisplay::paintInto(PaintList& list, const Matrix& place, double alpha) const {
    list.addPicture(_picture, place, alpha, _window);
}
