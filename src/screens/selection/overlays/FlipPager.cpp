#include "screens/selection/overlays/FlipPager.hpp"

#include "base/Numbers.hpp"

#include <algorithm>

void FlipPager::setPages(int count, int index) {
    _count = std::max(count, 1);
    _index = std::clamp(index, 0, _count - 1);
    _isFlipping = false;
    _position = 0;
}

void FlipPager::flip(Flip direction) {
    if (_isFlipping) return;
    const bool isNext = direction == Flip::Next;
    _index = wrapped(_index + (isNext ? 1 : -1), _count);
    _position = isNext ? _lastFrame : 0;
    _direction = direction;
    _isFlipping = true;
}

bool FlipPager::update(double offset) {
    if (!_isFlipping) return false;
    const bool isNext = _direction == Flip::Next;
    _position = std::clamp<double>(_position + (isNext ? -offset : offset), 0, _lastFrame);
    _isFlipping = _position != (isNext ? 0 : _lastFrame);
    return !_isFlipping;
}
