/*
 * Stretches a single opaque black pixel over the play area and fades it.
 */
#include "widgets/Veil.hpp"

#include "base/PlayArea.hpp"

Veil::Veil(double alpha) : BitmapDisplay(std::make_shared<Bitmap>(1, 1, 1, 0xFF000000)) {
    setScaleX(PLAY_WIDTH);
    setScaleY(PLAY_HEIGHT);
    setAlpha(alpha);
}
