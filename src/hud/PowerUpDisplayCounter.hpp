#pragma once

#include "drawing/BitmapNumber.hpp"
#include "drawing/IRedrawable.hpp"
#include "widgets/VectorCopyButton.hpp"

/// A round badge that says how many of a power-up the player holds. It turns golden when the stock is full.
class PowerUpDisplayCounter : public Container, public IRedrawable {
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
    void redraw() override;

    /// The round back alone, whatever is shown on it.
    Rect ownBounds() const override { return _back.ownBounds(); }

private:
    void addNumber();
    void show();

    BitmapDisplay& _back;
    BitmapDisplay& _fullBack;
    std::shared_ptr<BitmapNumber> _number;
    VectorCopyButton& _plusButton;
    int _quantity;
    int _maxQuantity;
    bool _showsPlusOnEmpty = false;
};
