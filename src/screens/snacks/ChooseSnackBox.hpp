#pragma once

#include "screens/snacks/SnackCard.hpp"

#include <functional>

/// A snack card that can be chosen. It is lit under the pointer and while it is selected.
class ChooseSnackBox final : public SnackCard {
public:
    ChooseSnackBox(Slot slot, std::function<void(ChooseSnackBox&)> tapped);

    void setSelected(bool selected) { _selected = selected; }

private:
    bool isLit() const override { return _selected || isUnderPointer(); }

    bool _selected = false;
    Listening _taps;
};
