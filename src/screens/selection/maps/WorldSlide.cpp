/*
 * Steps one x position out at a side, across to the other and back to rest, and tells the caller
 * when to swap the world.
 */
#include "screens/selection/maps/WorldSlide.hpp"

#include "base/Numbers.hpp"
#include "base/PlayArea.hpp"

namespace {

constexpr double SPEED = 50; // Units a frame.

} // namespace

int turnedWorld(int world, Turn turn, int worldCount) {
    return wrapped(world + static_cast<int>(turn), worldCount);
}

void WorldSlide::start(Turn turn) {
    _turn = turn;
    _phase = Phase::Leaving;
}

WorldSlide::Moment WorldSlide::step(double offset) {
    if (!isRunning()) return Moment::None;
    const bool movesLeft = _turn == Turn::Next;
    const double distance = (movesLeft ? -SPEED : SPEED) * offset;

    if (isLeaving()) {
        // This tests the place reached in the step before, so the previews spend a step fully
        // outside before they jump across.
        const bool isOut = movesLeft ? _x + _width < 0 : _x > PLAY_WIDTH;
        if (isOut) {
            _x = movesLeft ? PLAY_WIDTH : -_width;
            _phase = Phase::Arriving;
        }
        _x += distance;
        return isOut ? Moment::WorldChanges : Moment::None;
    }

    _x += distance;
    const bool hasArrived = movesLeft ? _x <= _restX : _x >= _restX;
    if (!hasArrived) return Moment::None;
    // This undoes an overshoot: towards 36, a step of 50 from 60 gives 10, which becomes 36.
    _x = _restX;
    _phase = Phase::Resting;
    return Moment::Arrived;
}
