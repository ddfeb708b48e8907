#include "battlefield/sprites/SharpNumber.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "settings/ProjectSettings.hpp"

void SharpNumber::show(int number) {
    const double density = ProjectSettings::getInstance().projectScale();
    if (density != _density) {
        BrackleLibraryProxy& library = BrackleLibraryProxy::getInstance();
        removeChildren();
        _shown = &add<BitmapNumber>(
            _digits == Digits::Colored ? library.getBitmapNumberDataColored(1) : library.getBitmapNumberDataBlack(0.5));
        _density = density;
    }
    if (number != _shown->number()) _shown->setNumber(number);
}
