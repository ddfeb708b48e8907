#pragma once

#include "base/PlayArea.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/text/TextField.hpp"

/// Shows a picture of a text field that is itself not on the display: cheaper than live text, and sharp at its density.
///
/// The picture is as large as the field's box, which may reach far beyond the words, so taps go through it.
///
/// The game does not use it: its texts are live text fields.
class TextCopy : public BitmapDisplay {
public:
    /// Shows nothing until copyText() is called.
    explicit TextCopy(double density = drawingScale());
    explicit TextCopy(const TextField& field, double density = drawingScale());

    /// Call this after every change of the text. The field's own scale is applied.
    void copyText(const TextField& field);

private:
    double _density;
};
