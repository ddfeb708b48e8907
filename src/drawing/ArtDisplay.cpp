/*
 * Draws through a callback that is kept, so that redraw() can make the picture again at a new
 * scale.
 */
#include "drawing/ArtDisplay.hpp"

#include "platform/painting/Draw.hpp"

ArtDisplay::ArtDisplay(std::shared_ptr<const DisplayObject> art, double factor)
    : ArtDisplay([art = std::move(art), factor] { return draw(*art, {.factor = factor}); }) {}

// The base is built before the member, so the callback is used before it is moved.
ArtDisplay::ArtDisplay(std::function<Picture()> drawPicture)
    : BitmapDisplay(drawPicture()), _drawPicture(std::move(drawPicture)) {}
