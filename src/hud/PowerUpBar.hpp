#pragma once

#include "hud/PowerUpDisplay.hpp"

#include <string_view>
#include <vector>

/// The buttons of the instant bomb, the grub shield and the instant upgrade in a row, with the counts that the player
/// holds.
class PowerUpBar : public Container {
public:
    /// The shop's catalogue says which stock is full. While it is not loaded, none is.
    PowerUpBar();

    /// The button that a tap hits, or null. The point is in the units of the parent.
    PowerUpDisplay* buttonAt(Point point) const;
    /// The button of an item. For any other code it logs a warning and returns null.
    PowerUpDisplay* find(std::string_view itemCode) const;

    /// Reads all counts from the inventory again.
    void updateQuantities();
    void update(double offset);

private:
    std::vector<PowerUpDisplay*> _buttons;
};
