/*
 * Stacks a caption above an animated icon and keeps both centred on a common axis. Whatever
 * changes the caption's size must be followed by layOut(), as in setText().
 */
#include "widgets/panels/LoadingDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "settings/Look.hpp"

#include <algorithm>

// The animator is built from the art of _icon, so _icon must stay declared before _animator in the
// class.
LoadingDisplay::LoadingDisplay(double size)
    : _caption(add<TextField>(TextFormat {.font = std::string(PROJECT_FONT), .size = 25 * size, .bold = true}, "...")),
      _icon(add<FrameDisplay>(artLibrary().loadingIcon(), size)), _animator(_icon.art(), {{"idle", Loop::Yes}}) {
    _caption.setAutoSize(true);
    layOut();
}

void LoadingDisplay::setText(std::string_view text) {
    _caption.setText(text);
    layOut();
}

void LoadingDisplay::setTextColor(std::uint32_t rgb) {
    TextFormat format = _caption.defaultFormat();
    format.rgb = rgb;
    // The default format is what textColor() reads; setFormat() recolours the text that is already
    // there.
    _caption.setDefaultFormat(format);
    _caption.setFormat(format);
}

void LoadingDisplay::update() {
    _animator.moveNext();
    _icon.setFrame(_animator.bitmapArrayFrame());
}

void LoadingDisplay::layOut() {
    // The narrower part is centred on the wider one: with a caption of 100 and an icon of 60, the
    // icon gets x = 20.
    const double wider = std::max(_caption.width(), _icon.width());
    _caption.setX((wider - _caption.width()) / 2);
    _icon.setPosition((wider - _icon.width()) / 2, _caption.height() + 10);
}
