#pragma once

#include "platform/display/Container.hpp"

#include <vector>

class SharpNumber;

/// Counts down to a wall time, in the form 00:00:00. It only shows the time, and tells nobody when it is up.
class HatchTimerDisplay : public Container {
public:
    struct Reading {
        /// It may be above 24.
        int hours = 0;
        int minutes = 0;
        int seconds = 0;

        bool operator==(const Reading&) const = default;
    };

    explicit HatchTimerDisplay(double endTime = -1);

    /// A time of 0 or less leaves the previous one.
    void setHatchTime(double endTime);
    /// Shows the time that is left now. The width follows the digits.
    void update();

    /// What is left now, without fractions of a second.
    Reading timeLeft() const;

private:
    double _endTime = 0;
    /// Hours, minutes and seconds.
    std::vector<SharpNumber*> _fields;
};
