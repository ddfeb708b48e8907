#pragma once

#include "platform/display/Container.hpp"
#include "widgets/SharpNumber.hpp"

/// A price or a balance in the coloured digits. A number that is too wide for its room is shown smaller.
class CrownsNumber : public Container {
public:
    /// Shows 0, centred on `middle` in the units of the parent.
    CrownsNumber(double digitSize, Point middle, double maxWidth);

    int number() const { return _digits.number(); }
    /// A negative number shows no digits.
    void setNumber(int number);

private:
    SharpNumber& _digits;
    Rect _room;
};
