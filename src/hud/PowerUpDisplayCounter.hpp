#pragma once

#include "widgets/SharpNumber.hpp"
#include "widgets/buttons/VectorCopyButton.hpp"

/// A round badge that says how many of a power-up the player holds. It turns golden when the stock is full.
class PowerUpDisplayCounter : public Container {
public:
    /// With a maximum of 0 or less the stock is never full.
    PowerUpDisplayCounter(int quantity, int maxQuantity);

    int quantity() const { return _quantity; }
    void setQuantity(int quantity);
    int maxQuantity() const { return _maxQuantity; }
    void setMaxQuantity(int maxQuantity);
    /// Whether a plus button stands in place of a 0. At first it does not.
    void setShowPlusButtonOnEmpty(bool showsPlus);

    /// Lets the plus button light up under the pointer.
    void update(double offset);

    /// The round back alone, whatever is shown on it.
    Rect ownBounds() const override { return _back.ownBounds(); }

private:
    void show();

    BitmapDisplay& _back;
    BitmapDisplay& _fullBack;
    VectorCopyButton& _plusButton;
    SharpNumber& _number;
    int _quantity;
    int _maxQuantity;
    bool _showsPlusOnEmpty = false;
};
