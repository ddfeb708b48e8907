/*
 * Shows a number through a child made of digit pictures, and replaces that child when the project
 * scale differs from the one it was made for.
 */
#include "battlefield/sprites/SharpNumber.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "settings/ProjectSettings.hpp"

namespace {

Frames picturesOf(SharpNumber::Digits digits) {
    BrackleLibraryProxy& library = BrackleLibraryProxy::getInstance();
    if (digits == SharpNumber::Digits::SmallBlack) return library.getBitmapNumberDataBlack(0.5);
    return library.getBitmapNumberDataColored(digits == SharpNumber::Digits::SmallColored ? 0.85 : 1);
}

} // namespace

void SharpNumber::show(int number) {
    const double density = ProjectSettings::getInstance().projectScale();
    if (density != _density) {
        // The old child goes with its pictures, so _shown must be set again before it is read
        // below. The new child is then given the number if it differs.
        removeChildren();
        _shown = &add<BitmapNumber>(picturesOf(_digits));
        _density = density;
    }
    if (number != _shown->number()) _shown->setNumber(number);
}
