/*
 * Draws an animated icon with a caption above it. The caption on show is a copy of a text field,
 * so each change goes to the field first and then through layOut, which copies it and centres both
 * parts.
 */
#include "widgets/LoadingDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "framework/Look.hpp"
#include "framework/ProjectSettings.hpp"
#include "widgets/SharpArt.hpp"

#include <algorithm>

LoadingDisplay::LoadingDisplay(double size) : LoadingDisplay(size, *BrackleLibraryProxy::getInstance().loadingIcon()) {}

LoadingDisplay::LoadingDisplay(double size, Clip& icon)
    : _field({.font = std::string(PROJECT_FONT), .size = 25 * size, .bold = true}, "..."),
      _caption(add<TextCopy>(ProjectSettings::getInstance().projectScale())), _icons(drawOnce(icon, size)),
      _icon(add<BitmapDisplay>(_icons[0])), _animator(icon, {{"idle", Loop::Yes}}) {
    _field.setAutoSize(true);
    layOut();
}

void LoadingDisplay::setText(std::string_view text) {
    _field.setText(text);
    layOut();
}

void LoadingDisplay::setTextColor(std::uint32_t rgb) {
    TextFormat format = _field.defaultFormat();
    format.rgb = rgb;
    _field.setDefaultFormat(format);
    _field.setFormat(format);
    layOut();
}

void LoadingDisplay::update() {
    _animator.moveNext();
    // The frames were drawn once at construction, so a step only swaps bitmaps.
    _icon.setBitmap(_icons[_animator.bitmapArrayFrame()]);
}

void LoadingDisplay::layOut() {
    _caption.copyText(_field);
    // The narrower part is centred on the wider one: a caption of 80 over an icon of 60 puts the
    // icon at x 10.
    const double wider = std::max(_caption.width(), _icon.width());
    _caption.setX((wider - _caption.width()) / 2);
    _icon.setPosition((wider - _icon.width()) / 2, _caption.height() + 10);
}
