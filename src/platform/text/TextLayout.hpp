#pragma once

#include "platform/painting/Vector.hpp"
#include "platform/text/StyledText.hpp"

#include <memory>

/// Styled text broken into lines. It is laid out in units without hinting, so that it is the same at every density.
class TextLayout {
public:
    /// With a negative `wrapWidth`, lines do not wrap. They are aligned within `alignWidth`, or within the longest line
    /// when that is wider.
    TextLayout(const StyledText& text, double wrapWidth, double alignWidth);
    ~TextLayout();
    TextLayout(const TextLayout&) = delete;
    TextLayout& operator=(const TextLayout&) = delete;

    /// The width of the longest line.
    double width() const { return _width; }
    double height() const { return _height; }
    int lineCount() const { return _lineCount; }
    /// The drawing's origin is the top left corner of the text.
    std::shared_ptr<const VectorPart> drawing() const;

    /// Returns the byte offset of the letter at the point, or of the nearest letter.
    std::size_t byteAt(Point point) const;
    /// Returns the byte offset at which a click on the point puts the caret.
    std::size_t caretAt(Point point) const;
    /// Returns the caret before that byte, as a rectangle of width 0.
    Rect caret(std::size_t byte) const;

private:
    struct Lines;
    std::unique_ptr<Lines> _lines;
    double _width = 0, _height = 0, _indent = 0;
    int _lineCount = 0;
};
