#pragma once

/// Tells when frames are due, evenly and whatever the display's own rate is, and keeps the time that play goes by.
///
/// Play time moves by whole frames: by one as a rule, by more when frames were missed, and by a quarter of a second at
/// most, so that nothing jumps after a stall or a sleep.
class FramePace {
public:
    /// Whether a frame is due now; play time has then moved on. The first one is due at once.
    bool next(double runTime, double framesPerSecond);
    double due() const { return _last + _period; } // In run time.
    double playTime() const { return _playTime; }

private:
    double _last = 0, _period = 0, _playTime = 0;
};
