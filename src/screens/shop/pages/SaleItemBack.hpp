#pragma once

#include "platform/display/Container.hpp"

/// The level of a card's highlight, from 0 to 100, after so many frames of rising or falling.
double fadedHighlight(double level, bool isRising, double offset);

/// The back of a card. It lights up while the card is selected.
class SaleItemBack final : public Container {
public:
    SaleItemBack(double width, double height);

    bool selected() const { return _selected; }
    void setSelected(bool selected) { _selected = selected; }

    void update(double offset);

private:
    DisplayObject* _highlight = nullptr;
    bool _selected = false;
    double _level = 0;
};
