#include "screens/shop/CrownsNumber.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/BitmapNumber.hpp"
#include "widgets/Layout.hpp"

CrownsNumber::CrownsNumber(double digitSize, Point middle, double maxWidth)
    : _digitSize(digitSize), _middle(middle), _maxWidth(maxWidth) {
    setNumber(0);
}

void CrownsNumber::setNumber(int number) {
    _number = number;
    removeChildren();
    auto& digits = add<BitmapNumber>(BrackleLibraryProxy::getInstance().getBitmapNumberDataColored(_digitSize));
    digits.setNumber(number);
    if (digits.width() > _maxWidth) digits.setScale(_maxWidth / digits.width());
    center(*this, _middle);
}

void CrownsNumber::redraw() {
    setNumber(_number);
}
