#pragma once

#include "drawing/ArtDisplay.hpp"
#include "screens/snacks/cards/SnackCard.hpp"

#include <functional>

/// A snack card that can be chosen. It is lit under the pointer and while it is selected. Only a selected one has a
/// tick.
class ChooseSnackBox final : public SnackCard {
public:
    ChooseSnackBox(Slot slot, std::function<void(ChooseSnackBox&)> tapped);

    void setSelected(bool selected) { _tick.setVisible(selected); }

private:
    bool isLit() const override { return _tick.visible() || isUnderPointer(); }

    ArtDisplay& _tick;
    Listening _taps;
};
