#pragma once

/// Gives the time in milliseconds. It is passed in from outside, so that a test can play an hour in a second.
class Clock {
public:
    virtual ~Clock() = default;
    /// The time since some moment before the program started. It never goes back, and it goes on while the machine
    /// sleeps.
    virtual double runTime() const = 0;
    /// The time since 1970. It may jump when somebody sets the system's clock.
    virtual double wallTime() const = 0;
};

class RealClock : public Clock {
public:
    double runTime() const override;
    double wallTime() const override;
};

/// A clock that stands still until advance() is called.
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
