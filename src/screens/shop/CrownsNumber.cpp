/*
 * Holds the digits in a room that is fixed at construction, and fits the whole container into it
 * again after each new number.
 */
#include "screens/shop/CrownsNumber.hpp"

#include "widgets/Layout.hpp"

CrownsNumber::CrownsNumber(double digitSize, Point middle, double maxWidth)
    : _digits(add<SharpNumber>(SharpNumber::Digits::Colored, digitSize)) {
    _room = {middle.x - maxWidth / 2, middle.y - height() / 2, maxWidth, height()};
    setNumber(0);
}

void CrownsNumber::setNumber(int number) {
    _digits.setNumber(number);
    scaleInto(*this, _room);
}
