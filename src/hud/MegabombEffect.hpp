#pragma once

#include "drawing/Frames.hpp"
#include "drawing/IRedrawable.hpp"
#include "drawing/animation/VectorBitmapAnimator.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"

#include <vector>

/// What a super attack looks like: flames slide in from both sides of the screen over a wash of colour.
class MegabombEffect final : public Container, public IRedrawable {
public:
    /// Red is for the gauge's attack, blue for the instant bomb.
    enum class Color { Red, Blue };

    MegabombEffect();

    /// Lets the flames slide in, from wherever they are.
    void activate(Color color);
    /// Lets the flames slide out.
    void deactivate();
    /// Hides everything at once.
    void reset();
    /// Whether an attack is running: true from activate() until deactivate().
    bool active() const { return _state == State::SlidingIn || _state == State::In; }

    /// The flames burn by the offset, but slide by one step in each call.
    void update(double offset);
    void redraw() override;

private:
    enum class State { Hidden, SlidingIn, In, SlidingOut };

    void slideIn();
    void slideOut();
    void setOutside(double units);
    void showFlames();

    Frames _redFrames;
    Frames _blueFrames;
    VectorBitmapAnimator _animator;
    BitmapDisplay& _wash;
    std::vector<BitmapDisplay*> _leftFlames;
    std::vector<BitmapDisplay*> _rightFlames;

    State _state = State::Hidden;
    Color _color = Color::Red;
    /// How far each column of flames lies beyond its edge of the screen.
    double _outside = 0;
};
