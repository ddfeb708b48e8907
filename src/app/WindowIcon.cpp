/*
 * Draws the food bowl at three times its density, crops it and centres it on a square as long as
 * its longer side, which keeps its proportions.
 */
#include "app/WindowIcon.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "platform/painting/Draw.hpp"

#include <algorithm>

namespace {

constexpr double ENLARGEMENT = 3;

} // namespace

Picture drawWindowIcon() {
    const Picture bowl = draw(*artLibrary().foodBowl(), {.density = ENLARGEMENT})->cropped();
    const int side = std::max(bowl->pixelWidth(), bowl->pixelHeight());
    const auto icon = std::make_shared<Bitmap>(side, side);
    icon->copy(*bowl, (side - bowl->pixelWidth()) / 2, (side - bowl->pixelHeight()) / 2);
    return icon;
}
