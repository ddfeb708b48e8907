#pragma once

#include "platform/painting/Vector.hpp"
#include "platform/text/StyledText.hpp"

#include <memory>

/// Styled text broken into lines. It is laid out in units without hinting, so that it is the same at every density.
class TextLayout {
public:
    /// A wrap width below 0 wraps nowhere; lines are aligned within `alignWidth`, or the longest line when that is
    /// larger.
    TextLayout(const StyledText& text, double wrapWidth, double alignWidth);
    ~TextLayout();
    TextLayout(const TextLayout&) = delete;
    TextLayout& operator=(const TextLayout&) = delete;

    double width() const { return _width; } // Of the longest line.
    double height() const { return _height; }
    int lineCount() const { return _lineCount; }
    std::shared_ptr<const VectorPart> drawing() const; // Its origin is the top left corner.

    std::size_t byteAt(Point point) const;  // The letter there or, beside the text, the nearest one.
    std::size_t caretAt(Point point) const; // Where a caret goes when somebody points there.
    Rect caret(std::size_t byte) const;     // Without width.

private:
    struct Lines;
    std::unique_ptr<Lines> _lines;
    double _width = 0, _height = 0, _indent = 0;
    int _lineCount = 0;
};
