/*
 * Computes the motion of a wheel from counters alone and draws nothing. A step or a spin starts
 * only from rest, update advances it once a frame until it rests again, and positionOnRow and
 * shift describe the frame in between.
 */
#include "screens/shop/names/NameWheelRun.hpp"

#include "base/Numbers.hpp"
#include "base/Random.hpp"

#include <cstdlib>

namespace {

constexpr int UPDATES_PER_NAME = 5;
constexpr double SPIN_DECAY = 0.9;

} // namespace

int NameWheelRun::positionOnRow(int row) const {
    // During a step the rows still show the names around the old position.
    const int middle = _motion == Motion::Step ? _position + _direction : _position;
    return wrapped(middle + row, _nameCount);
}

int NameWheelRun::shift() const {
    if (_motion == Motion::Step) return _direction * _counter;
    // A spin counts down what is left, so its rows are still short of their homes.
    if (_motion == Motion::Spin) return -_direction * (_counter % UPDATES_PER_NAME);
    return 0;
}

bool NameWheelRun::step(Direction direction) {
    if (isMoving()) return false;
    _motion = Motion::Step;
    _direction = static_cast<int>(direction);
    // Up is -1, so subtracting it brings the next name. With 5 names, Up from position 4 wraps to
    // 0.
    _position = wrapped(_position - _direction, _nameCount);
    _counter = 0;
    return true;
}

void NameWheelRun::spin(Random& random) {
    if (isMoving() || _nameCount < 2) return;
    _motion = Motion::Spin;
    // The added 1 keeps the present name from being drawn. With 5 names at position 3, a draw of 2
    // gives 6, which wraps to 1.
    _target = wrapped(_position + 1 + random.below(_nameCount - 1), _nameCount);
    _direction = static_cast<int>(_target < _position ? Direction::Down : Direction::Up);
    const int distance = std::abs(_target - _position);
    _counter = distance > 1 ? distance * UPDATES_PER_NAME : 0;
    // A neighbouring name is taken at once, and the next update ends the spin.
    if (_counter == 0) _position = _target;
}

bool NameWheelRun::update() {
    if (_motion == Motion::Still) return false;
    if (_motion == Motion::Step && ++_counter < UPDATES_PER_NAME) return false;
    // Each frame takes a tenth off what is left, so the spin slows down. The frame that reaches 0
    // still returns false; the next one reports the stop.
    if (_motion == Motion::Spin && _counter > 0) {
        _counter = toInt(_counter * SPIN_DECAY);
        // Counts back from the target by the whole names left: with target 1, direction 1 and a
        // counter of 9, the position is 1 + 9 / 5 = 2.
        _position = _target + _direction * (_counter / UPDATES_PER_NAME);
        return false;
    }
    _motion = Motion::Still;
    return true;
}
