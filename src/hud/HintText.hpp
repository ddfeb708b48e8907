#pragma once

#include "drawing/animation/SharpMover.hpp"

#include <vector>

enum class Hint { PlaceTower, Purchase, ConfirmPlacement, SelectToUpgrade };

/// A message over the map. Its words fly in, stay, fly out and stay away, again and again. Taps go through it.
class HintText : public Container {
public:
    /// For so many updates the words stay, and for as many they stay away.
    static constexpr int WAIT_TIME = 90;

    explicit HintText(Hint hint);

    /// Moves on by one frame, whatever the speed of the game.
    void update();
    /// Goes back to before the words fly in.
    void reset();
    /// Centres it across a span of its parent, but keeps it within the width of the screen.
    void centerAcross(double left, double spanWidth);

    /// The room that the words take when they stand still.
    Rect ownBounds() const override { return _area; }

private:
    std::vector<SharpMover*> _words;
    Rect _area;
    bool _isWaiting = false;
    int _waitCounter = 0;
};
