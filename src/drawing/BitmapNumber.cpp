/*
 * Shows a number by giving digit pictures to a row of reused displays. setNumber() lays out the
 * whole row from the left each time and blanks what a longer number has left over, so the pool
 * grows but never shrinks.
 */
#include "drawing/BitmapNumber.hpp"

#include "base/ErrorReporter.hpp"
#include "base/NumberHarvester.hpp"

#include <algorithm>

BitmapNumber::BitmapNumber(Frames digits, Picture comma) : _digits(std::move(digits)), _comma(std::move(comma)) {
    if (_digits.count() != 10)
        ErrorReporter::getInstance().reportError("BitmapNumber: unable to initialize BitmapNumber class without a "
                                                 "displayData vector with 10 graphics in it.");
    // Must be known before setNumber(), which places each sign by it.
    for (const Picture& digit : _digits) _tallest = std::max(_tallest, digit->height());
    setNumber(0);
}

void BitmapNumber::setNumber(int number) {
    _number = number;
    std::vector<int> digits = NumberHarvester::getNumbers(number);
    // With `_minDigits` 4, the number 37 gets two zeros and shows as 0037.
    const int zeros = _minDigits - static_cast<int>(digits.size());
    if (zeros > 0) digits.insert(digits.begin(), static_cast<std::size_t>(zeros), 0);

    double x = 0;
    std::size_t shown = 0;
    const auto show = [&](const Picture& sign) {
        if (shown == _displays.size()) addChild(_displays.emplace_back(std::make_shared<BitmapDisplay>()));
        BitmapDisplay& display = *_displays[shown++];
        display.setBitmap(sign);
        // Lines up the lower edges: if the tallest digit is 20 high, a comma of height 6 starts at
        // 14.
        display.setPosition(x, _tallest - sign->height());
        x += sign->width();
    };
    for (std::size_t i = 0; i < digits.size(); ++i) {
        // A comma goes before a digit when a multiple of three digits remains: 1234567 has 6 left
        // at index 1 and 3 at index 4, which gives 1,234,567. Leading zeros count too.
        if (_comma && i > 0 && (digits.size() - i) % 3 == 0) show(_comma);
        show(_digits[digits[i]]);
    }
    while (shown < _displays.size()) _displays[shown++]->setBitmap(nullptr); // Without a picture it has no size either.
}
