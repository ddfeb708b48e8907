#pragma once

#include "platform/display/BitmapDisplay.hpp"

/// A banner that slides down from the top edge of the screen, stays for five seconds and slides back. It moves itself;
/// taps go through it.
class DropDownMessage : public BitmapDisplay {
public:
    /// The banner starts hidden above the top edge.
    DropDownMessage();

    /// Slides the banner down from where it is, and restarts its five seconds.
    void activate(std::string_view text);
    void update(double offset);

private:
    bool _active = false;
    /// Counts the frames since the banner has come fully down.
    double _framesShown = 0;
};
