#pragma once

#include "drawing/IRedrawable.hpp"
#include "platform/display/Container.hpp"

/// A price or a balance in the coloured digits. A number that is too wide for its room is shown smaller.
class CrownsNumber : public Container, public IRedrawable {
public:
    /// Shows 0, centred on `middle` in the units of the parent.
    CrownsNumber(double digitSize, Point middle, double maxWidth);

    int number() const { return _number; }
    /// A negative number shows no digits.
    void setNumber(int number);

    void redraw() override;

private:
    double _digitSize;
    Point _middle;
    double _maxWidth;
    int _number = 0;
};
