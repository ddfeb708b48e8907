#pragma once

class Random;

/// Where a wheel of names stands, and how a step or a spin moves it. Positions count from 0 and wrap around.
class NameWheelRun {
public:
    /// The way in which the rows travel. Up brings the next name.
    enum class Direction { Up = -1, Down = 1 };
    /// The way from one row to the next is divided into so many parts.
    static constexpr int PARTS_PER_ROW = 6;

    /// There must be at least one name.
    NameWheelRun(int nameCount, int position) : _nameCount(nameCount), _position(position) {}

    /// The name that counts as chosen. A step changes it at once, a spin as it goes.
    int position() const { return _position; }
    /// The name on a row, counted from the middle one; the rows above it are negative.
    int positionOnRow(int row) const;
    /// How many parts the rows stand below their homes. It is negative when they stand above them.
    int shift() const;
    bool isMoving() const { return _motion != Motion::Still; }

    /// Moves by one name. Returns false, and does nothing, while the wheel moves.
    bool step(Direction direction);
    /// Spins to any other name. Nothing happens while the wheel moves, or when it has only one name.
    void spin(Random& random);

    /// One frame. Returns true when the wheel has just stopped.
    bool update();

private:
    enum class Motion { Still, Step, Spin };

    int _nameCount;
    int _position;
    Motion _motion = Motion::Still;
    /// The value of the Direction of the present motion.
    int _direction = 0;
    int _target = 0;
    /// The updates that a step has had, or the steps that a spin has left.
    int _counter = 0;
};
