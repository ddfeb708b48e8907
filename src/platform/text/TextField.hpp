#pragma once

#include "platform/display/DisplayObject.hpp"

enum class Align { Left, Center, Right };

struct TextFormat {
    std::string font;       // "Arial", "Verdana", "_embedComicSans"; empty: the default font, which is none of these.
    double size = 12;       // Units.
    double lineSpacing = 0; // Added between lines; may be negative.
    std::uint32_t rgb = 0;
    bool bold = false, italic = false, underline = false;
    Align align = Align::Left;
    bool operator==(const TextFormat&) const = default;
};

/// Shows text in a box with a margin of 2 units on each side. Lines break the same at every density.
///
/// Measures are right as soon as the text is set, on or off the display.
class TextField : public DisplayObject {
public:
    TextField();
    explicit TextField(const TextFormat& format, std::string_view text = {});
    ~TextField() override;

    const std::string& text() const;
    void setText(std::string_view text); // Plain: never read as markup. Lines end with "\n".
    /// Reads `b i u br p`, `font` with color, size and face, `a`, and entities. Unknown tags vanish, their text stays.
    void setMarkup(std::string_view markup);

    const TextFormat& defaultFormat() const;
    void setDefaultFormat(const TextFormat& format); // For text that is set later.
    /// For the present text, or its characters first to end - 1, counted in code points.
    void setFormat(const TextFormat& format, int first = 0, int end = -1);
    TextFormat formatAt(int character) const;

    void setWordWrap(bool wrap);       // At the width of the box.
    void setAutoSize(bool followText); // The box follows the text and grows to the right and down. Off at first.
    double textWidth() const;          // Without the margin.
    double textHeight() const;
    int lineCount() const;                 // Wrapped lines count.
    std::string linkAt(Point local) const; // The address of the markup's link that lies there, or nothing.

    /// Writing the width or height changes the box, never the scale.
    void setWidth(double width) override;
    void setHeight(double height) override;
    Rect ownBounds() const override;
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    void setContent(struct StyledText styled);
    void becomeStale();
    struct Content;
    std::unique_ptr<Content> _content;
};
