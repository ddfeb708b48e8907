#pragma once

#include "hud/PowerUpCooldownTimer.hpp"
#include "hud/PowerUpDisplayCounter.hpp"

#include <string>
#include <string_view>

/// The button of one power-up: its icon, grey while the player has none, a badge with the count, and a cooldown.
class PowerUpDisplay : public Container {
public:
    /// The type is an item code. A maximum of -1 means that none is known.
    PowerUpDisplay(std::string_view type, int quantity, int maxQuantity, double cooldownSeconds);

    const std::string& type() const { return _type; }
    int quantity() const { return _badge.quantity(); }
    void setQuantity(int quantity);

    bool coolingDown() const { return _timer.isRunning(); }
    /// A sound is played when the cooldown is over.
    void activateCooldown() { _timer.activate(); }

    /// Shows or hides a yellow glow around the icon.
    void showHideActiveState(bool show) { _glow.setVisible(show); }
    void update(double offset);

    /// The icon and the badge, without the glow.
    Rect ownBounds() const override;

private:
    std::string _type;
    BitmapDisplay& _glow;
    BitmapDisplay& _icon;
    BitmapDisplay& _greyIcon;
    PowerUpCooldownTimer& _timer;
    /// It lies above the timer, whose ring would cover the count.
    PowerUpDisplayCounter& _badge;
};
