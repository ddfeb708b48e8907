#include "screens/phase/FadingTitle.hpp"

#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

constexpr int STAY_TIME = 3 * ProjectSettings::defaultFrameRate();
/// Each step covers half of the way that is left and this much more, so that the fade comes to an end.
constexpr double NUDGE = 0.01;

} // namespace

FadingTitle::FadingTitle(std::shared_ptr<const DisplayObject> art) : ArtDisplay(std::move(art)) {
    setName("title");
    setPointerMode(PointerMode::None);
    centerX(*this);
    setY(USUAL_TOP);
    setAlpha(0);
    show();
}

void FadingTitle::update() {
    if (_updatesToStay == 0) {
        if (alpha() > 0) setAlpha(alpha() / 2 - NUDGE);
    } else if (alpha() < 1) {
        setAlpha((alpha() + 1) / 2 + NUDGE);
    } else {
        --_updatesToStay;
    }
}

void FadingTitle::show() {
    _updatesToStay = STAY_TIME;
}

void FadingTitle::dismiss() {
    _updatesToStay = 0;
    setAlpha(0);
}

void FadingTitle::moveTo(double top) {
    if (top == y()) return;
    dismiss();
    setY(top);
}
