#pragma once

#include "platform/display/BitmapDisplay.hpp"

/// A banner that slides down from the top edge of the screen, stays for five seconds and slides back. It moves itself;
/// taps go through it.
class DropDownMessage : public BitmapDisplay {
public:
    DropDownMessage(); // Above the edge, where nobody sees it.

    void activate(std::string_view text); // From wherever it is. The time begins anew.
    void update(double offset);

private:
    bool _active = false;
    double _framesShown = 0; // At its lowest place.
};
