#pragma once

#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"

#include <string>
#include <string_view>

/// A banner that slides down from the top edge of the screen, stays for five seconds and slides back. It moves itself;
/// taps go through it. A long text has smaller letters.
class DropDownMessage : public BitmapDisplay, public IRedrawable {
public:
    /// The banner starts hidden above the top edge.
    DropDownMessage();

    /// Slides the banner down from where it is, and restarts its five seconds.
    void activate(std::string_view text);
    void update(double offset);
    void redraw() override;

private:
    void drawBanner();

    std::string _text;
    bool _active = false;
    /// Counts the frames since the banner has come fully down.
    double _framesShown = 0;
};
