/*
 * Shows a caption with a loading animation, and centres it again only when the text has really
 * changed.
 */
#include "screens/common/WaitingCover.hpp"

#include "widgets/Layout.hpp"

WaitingCover::WaitingCover(std::string_view caption) {
    _loading.setTextColor(0xFFFFFF);
    setCaption(caption);
}

void WaitingCover::setCaption(std::string_view caption) {
    if (caption == _loading.text()) return;
    _loading.setText(caption);
    center(_loading);
}

void WaitingCover::update() {
    if (visible()) _loading.update();
}
