#pragma once

#include "world/School.hpp"

#include <functional>

/// How the heads-up display tells the current phase of the game what the player has decided. Any of them may be empty.
/// They are called at once, and may call back into the display or replace themselves.
struct HudCallbacks {
    /// Asks to pause a running game or to resume a paused one. The receiver answers with GameUI::pause.
    std::function<void()> pauseCallback;
    std::function<void(bool isOn)> speedUpCallback;
    std::function<void()> helpCallback;
    /// The player has confirmed the question whether to leave the map.
    std::function<void()> gameExitCallback;
    /// The player has confirmed the question whether to restart the map.
    std::function<void()> replayMapCallback;

    /// The player has set off a super attack, which the battle has already begun: of strength 1 from the gauge, of 0.5
    /// from the instant bomb. Without this callback the instant bomb cannot be used.
    std::function<void(double multiplier)> megabombCallback;
    /// A grub shield has been used up, and the receiver is to raise it. Without this callback none can be used.
    std::function<void()> foodShieldCallback;
    /// The player wants to pick a guardian for an instant upgrade. Nothing has been used up yet.
    std::function<void()> instantUpgradeCallback;

    // The receiver gives the battle its command. The tile menus confirm only what the silver covers, and close when the
    // callback returns.
    std::function<void(School school, int price)> towerPurchaseCallback;
    std::function<void()> towerUpgradeCallback;
    std::function<void()> towerSaleCallback;
    std::function<void(int price)> towerMoveCallback;
};

/// Calls a callback unless it is empty. A copy is called, so the callback may replace the original.
template <class Signature, class... Arguments>
void callIfSet(std::function<Signature> callback, const Arguments&... arguments) {
    if (callback) callback(arguments...);
}
