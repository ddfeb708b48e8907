#include "screens/selection/overlays/HatchTimerDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "platform/device/Device.hpp"
#include "widgets/Layout.hpp"
#include "widgets/SharpNumber.hpp"

#include <algorithm>

namespace {

constexpr double SIZE = 1.5;
constexpr int MIN_DIGITS = 2;
constexpr double GAP = 3;
constexpr double MAX_SECONDS = 1000 * 3600 - 1;

} // namespace

HatchTimerDisplay::HatchTimerDisplay(double endTime) {
    setName("hatchTimer");
    for (const std::string_view name : {"hours", "minutes", "seconds"}) {
        if (!_fields.empty()) centerY(add<ArtDisplay>(artLibrary().letterColon(), SIZE), _fields.front()->height() / 2);
        auto& field = add<SharpNumber>(SharpNumber::Digits::Colored, SIZE, MIN_DIGITS);
        field.setName(name);
        _fields.push_back(&field);
    }
    setHatchTime(endTime);
}

void HatchTimerDisplay::setHatchTime(double endTime) {
    if (endTime > 0) _endTime = endTime;
    update();
}

HatchTimerDisplay::Reading HatchTimerDisplay::timeLeft() const {
    const double left = _endTime - Device::current().clock().wallTime();
    const int seconds = toInt(std::clamp(left / 1000, 0., MAX_SECONDS));
    return {seconds / 3600, seconds / 60 % 60, seconds % 60};
}

void HatchTimerDisplay::update() {
    const Reading left = timeLeft();
    _fields[0]->setNumber(left.hours);
    _fields[1]->setNumber(left.minutes);
    _fields[2]->setNumber(left.seconds);

    double x = 0;
    for (int i = 0; i < childCount(); ++i) {
        childAt(i)->setX(x);
        x = rightOf(*childAt(i)) + GAP;
    }
}
