#pragma once

/// The throbbing of something that waits for a confirming tap. One swing takes 38 steps.
///
///     preview.setAlpha(_pulse.step()); // Once a frame.
class Pulse {
public:
    /// Moves on by one frame and returns the opacity. At the top of a swing it is slightly above 1.
    double step();
    /// Starts again from full opacity, falling.
    void restart() { *this = {}; }

private:
    double _percent = 100;
    bool _isRising = false;
};
