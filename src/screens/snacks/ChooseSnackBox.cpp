#include "screens/snacks/ChooseSnackBox.hpp"

#include <utility>

ChooseSnackBox::ChooseSnackBox(Slot slot, std::function<void(ChooseSnackBox&)> tapped) : SnackCard(slot) {
    setPointerMode(PointerMode::Button);
    _taps = on(EventType::CLICK, [this, tapped = std::move(tapped)] { tapped(*this); });
}
