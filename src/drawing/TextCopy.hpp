#pragma once

#include "base/PlayArea.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/text/TextField.hpp"

/// Shows a picture of a text field that is itself not on the display: cheaper than live text, and sharp at its density.
///
/// The picture is as large as the field's box, which may reach far beyond the words, so taps go through it.
class TextCopy : public BitmapDisplay {
public:
    explicit TextCopy(double density = drawingScale()); // Shows nothing yet.
    explicit TextCopy(const TextField& field, double density = drawingScale());

    void copyText(const TextField& field); // After every change of the text. A scale of the field's own counts.

private:
    double _density;
};
