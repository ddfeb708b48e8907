#pragma once

/// Time in milliseconds. Handed in, so that a test runs an hour of play in a second.
class Clock {
public:
    virtual ~Clock() = default;
    virtual double runTime() const = 0;  // Since some moment before the start; never goes back or stands still.
    virtual double wallTime() const = 0; // Since 1970; may jump when somebody sets the clock.
};

class RealClock : public Clock {
public:
    double runTime() const override;
    double wallTime() const override;
};

/// Stands still until it is moved.
class ManualClock : public Clock {
public:
    explicit ManualClock(double wallTime = 1'700'000'000'000.) : _wallTime(wallTime) {}
    double runTime() const override { return _runTime; }
    double wallTime() const override { return _wallTime; }
    void advance(double milliseconds) {
        _runTime += milliseconds;
        _wallTime += milliseconds;
    }
    void setWallTime(double milliseconds) { _wallTime = milliseconds; }

private:
    double _runTime = 0, _wallTime;
};
