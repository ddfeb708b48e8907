/*
 * Keeps a count, a maximum and a flag for the plus button, and derives all that is visible from
 * these three in show(). Each setter stores its value and calls show(), so the setters can be
 * called in any order.
 */
#include "hud/PowerUpDisplayCounter.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"
#include "hud/Placement.hpp"

#include <algorithm>

namespace {

constexpr double DIGIT_SIZE = 0.5;
constexpr double PLUS_SIZE = 0.9;
/// A long number shrinks to stay this far inside the circle.
constexpr double RIM = 2;

} // namespace

PowerUpDisplayCounter::PowerUpDisplayCounter(int quantity, int maxQuantity)
    : _back(addArt(*this, artLibrary().quantityBackCircle())),
      _fullBack(addArt(*this, artLibrary().quantityBackSpecialCircle())),
      _plusButton(add<VectorCopyButton>(*artLibrary().buttonPlus(), PLUS_SIZE)),
      _number(add<SharpNumber>(SharpNumber::Digits::Black, DIGIT_SIZE)), _quantity(quantity),
      _maxQuantity(maxQuantity) {
    _fullBack.setName("fullStock");
    _plusButton.setName("plus");
    centerIn(_fullBack, areaOf(_back));
    centerIn(_plusButton, areaOf(_back));
    show();
}

void PowerUpDisplayCounter::setQuantity(int quantity) {
    _quantity = quantity;
    show();
}

void PowerUpDisplayCounter::setMaxQuantity(int maxQuantity) {
    _maxQuantity = maxQuantity;
    show();
}

void PowerUpDisplayCounter::setShowPlusButtonOnEmpty(bool showsPlus) {
    _showsPlusOnEmpty = showsPlus;
    show();
}

void PowerUpDisplayCounter::update(double offset) {
    if (_plusButton.visible()) _plusButton.update(offset);
}

void PowerUpDisplayCounter::show() {
    // Without the first test a maximum of -1 would make a count of 0 look full, as 0 is more than
    // -1.
    const bool isFull = _maxQuantity > 0 && _quantity >= _maxQuantity;
    _back.setVisible(!isFull);
    _fullBack.setVisible(isFull);

    const bool showsPlus = _showsPlusOnEmpty && _quantity <= 0;
    _plusButton.setVisible(showsPlus);
    _number.setVisible(!showsPlus);
    // The number is set before it is measured, and centred only after it is scaled, since both
    // steps depend on its present size.
    _number.setNumber(_quantity);
    const double room = _back.width() - 2 * RIM;
    // Only numbers wider than the room shrink. A back 24 wide leaves 20, so a number 25 wide gets
    // the scale 0.8 and one 10 wide keeps 1. The lower limit of 1 for the width prevents a
    // division by zero.
    _number.setScale(std::min(room / std::max(_number.ownBounds().width, 1.), 1.));
    centerIn(_number, areaOf(_back));
}
