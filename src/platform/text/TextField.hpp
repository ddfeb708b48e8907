#pragma once

#include "platform/display/DisplayObject.hpp"

enum class Align { Left, Center, Right };

struct TextFormat {
    /// One of "Arial", "Verdana" and "_embedComicSans", or empty for the default font.
    std::string font;
    double size = 12; // Units.

    /// Extra space between lines. It may be negative.
    double lineSpacing = 0;
    std::uint32_t rgb = 0;
    bool bold = false, italic = false, underline = false;
    Align align = Align::Left;
    bool operator==(const TextFormat&) const = default;
};

/// Shows text in a box with a margin of 2 units on each side. Lines break at the same places at every density.
///
/// Its sizes are valid as soon as the text is set, also off the stage.
class TextField : public DisplayObject {
public:
    TextField();
    explicit TextField(const TextFormat& format, std::string_view text = {});
    ~TextField() override;

    const std::string& text() const;
    /// Sets plain text, which is never parsed as markup. "\n" starts a new line.
    void setText(std::string_view text);
    /// Parses the tags `b i u br p a`, `font` with color, size and face, and entities. Unknown tags are dropped, and
    /// their text is kept.
    void setMarkup(std::string_view markup);

    const TextFormat& defaultFormat() const;
    /// Applies only to text that is set later.
    void setDefaultFormat(const TextFormat& format);
    /// Formats the characters from `first` to `end - 1` of the current text, counted in code points. By default it
    /// formats all.
    void setFormat(const TextFormat& format, int first = 0, int end = -1);
    TextFormat formatAt(int character) const;

    /// Lines wrap at the width of the box.
    void setWordWrap(bool wrap);
    /// Makes the box follow the text, growing to the right and down. It is off by default.
    void setAutoSize(bool followText);
    /// The size of the text without the margin.
    double textWidth() const;
    double textHeight() const;
    /// Wrapped lines are counted too.
    int lineCount() const;
    /// Returns the address of the link at that position, or an empty text.
    std::string linkAt(Point local) const;

    /// Writing the width or height changes the box, never the scale.
    void setWidth(double width) override;
    void setHeight(double height) override;
    Rect ownBounds() const override;
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    void setContent(struct StyledText styled);
    void invalidate();
    struct Content;
    std::unique_ptr<Content> _content;
};
