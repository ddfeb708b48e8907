/*
 * Adds a tick and a tap handler to a snack card; the screen decides what a tap means.
 */
#include "screens/snacks/ChooseSnackBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

constexpr Point TICK_MIDDLE {SnackCard::WIDTH - 9, 9};

} // namespace

ChooseSnackBox::ChooseSnackBox(Slot slot, std::function<void(ChooseSnackBox&)> tapped)
    : SnackCard(slot), _tick(addArt(*this, artLibrary().snackChosen())) {
    _tick.setName("tick");
    center(_tick, TICK_MIDDLE);
    // The tick's visibility is the only record of the selection, and isLit() reads it too.
    _tick.setVisible(false);

    setPointerMode(PointerMode::Button);
    _taps = on(EventType::CLICK, [this, tapped = std::move(tapped)] { tapped(*this); });
}
