#pragma once

#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"

#include <functional>
#include <memory>

/// A still picture of vector art that stays sharp in any window. This is how a screen shows art.
///
///     auto& header = add<ArtDisplay>(library.headerRefillEnergy());
class ArtDisplay : public BitmapDisplay, public IRedrawable {
public:
    /// Shows the art, enlarged by the factor. The art is kept for redrawing, so do not change it afterwards.
    explicit ArtDisplay(std::shared_ptr<const DisplayObject> art, double factor = 1);
    /// Shows what the callback draws or takes from the cache. It is called now and for each new drawing scale.
    explicit ArtDisplay(std::function<Picture()> drawPicture);

    void redraw() override { setBitmap(_drawPicture()); }

private:
    std::function<Picture()> _drawPicture;
};
