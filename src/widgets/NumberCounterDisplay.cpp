/*
 * Shows one digit out of pictures made up front and restarts its bounce for each number up to 9,
 * even an unchanged one.
 */
#include "widgets/NumberCounterDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/ErrorReporter.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>

NumberCounterDisplay::NumberCounterDisplay(double size)
    : _digits(artLibrary().getBitmapNumberDataColored(size)),
      _mover(add<VectorBitmapMatchMover>(
          *artLibrary().numberCounterBounce(), "display_1", DrawOptions {.factor = size},
          std::vector<AnimationName> {{"bounce"}}, _digits[0])) {}

void NumberCounterDisplay::showNumber(int number) {
    _number = number;
    // A negative number shows as 0, while displayNumber still returns the number as it was given.
    _mover.setBitmapData(_digits[std::clamp(number, 0, 9)]);
    if (number <= 9) {
        _mover.restart();
        return;
    }
    ErrorReporter::getInstance().reportWarning(
        "NumberCounterDisplay.showNumber: currently unable to show a number larger than 9");
}
