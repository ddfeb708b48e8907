#pragma once

/// Decides when frames are due, independently of the display's refresh rate, and keeps the play time.
///
/// Play time advances by whole frames: usually by one, by more when frames were missed, and by at most a quarter of a
/// second, so that nothing jumps after a stall or a sleep.
class FramePace {
public:
    /// Returns whether a frame is due, and advances the play time if so. The first frame is due at once.
    bool next(double runTime, double framesPerSecond);
    /// The run time at which the next frame is due.
    double due() const { return _last + _period; }
    double playTime() const { return _playTime; }

private:
    double _last = 0, _period = 0, _playTime = 0;
};
