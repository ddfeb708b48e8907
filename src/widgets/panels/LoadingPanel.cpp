/*
 * Keeps a loading text centred on an already open backing, which it widens when the text needs
 * more room. Each part is centred again after its size changes.
 */
#include "widgets/panels/LoadingPanel.hpp"

#include "base/Numbers.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr int MIN_PANEL_WIDTH = 220;
constexpr int PANEL_HEIGHT = 160;
constexpr double MARGIN_BESIDE_TEXT = 30;

} // namespace

LoadingPanel::LoadingPanel()
    : _backing(add<DialogueBacking>(MIN_PANEL_WIDTH, PANEL_HEIGHT)), _loading(add<LoadingDisplay>()) {
    _backing.displayOpen();
    center(_backing);
    center(_loading);
}

void LoadingPanel::setText(std::string_view text) {
    // The same text may be set again and again without a new layout.
    if (text == _loading.text()) return;
    _loading.setText(text);
    center(_loading);
    // A width of 200 asks for 260 and widens the first panel of 220; one of 150 asks for 210 and
    // changes nothing.
    const int width = toInt(_loading.width() + 2 * MARGIN_BESIDE_TEXT);
    if (width <= _backing.displayWidth()) return;
    _backing.resize(width, PANEL_HEIGHT);
    center(_backing);
}
