/*
 * Holds the one display scale of the process, which the setter writes and both getters read.
 */
#include "base/PlayArea.hpp"

namespace {

double currentDisplayScale = 1;

} // namespace

double displayScale() {
    return currentDisplayScale;
}

void setDisplayScale(double pixelsPerUnit) {
    if (pixelsPerUnit > 0) currentDisplayScale = pixelsPerUnit;
}

double drawingScale() {
    return std::min(currentDisplayScale, MAX_PIXELS_PER_UNIT);
}
