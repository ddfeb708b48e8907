#pragma once

/// Which world a slide leads to. The value is what it adds to the world's index.
enum class Turn { Previous = -1, Next = 1 };

/// The index of the neighbouring world. The list wraps at both ends.
int turnedWorld(int world, Turn turn, int worldCount);

/// The way of the previews from one world to the next: out at one side of the screen, and in again at the other.
class WorldSlide {
public:
    enum class Moment { None, WorldChanges, Arrived };

    /// The previews are so wide, and rest with their left edge at restX.
    WorldSlide(double restX, double width) : _restX(restX), _width(width), _x(restX) {}

    /// Sends the previews out from wherever they are, also in the middle of a slide.
    void start(Turn turn);
    /// Moves on by so many frames.
    Moment step(double offset);

    bool isRunning() const { return _phase != Phase::Resting; }
    /// True during the first half, before the world has changed.
    bool isLeaving() const { return _phase == Phase::Leaving; }
    Turn turn() const { return _turn; }
    double x() const { return _x; }

private:
    enum class Phase { Resting, Leaving, Arriving };

    const double _restX;
    const double _width;
    double _x;
    Phase _phase = Phase::Resting;
    Turn _turn = Turn::Next;
};
