/*
 * Places and scales display objects, and creates text fields in the project's font. The centring
 * functions rely on the object's current size, so text and scale must be set before them. Labels
 * and paragraphs differ in that a paragraph wraps at a given width.
 */
#include "widgets/Layout.hpp"

#include "settings/Look.hpp"

#include <algorithm>
#include <cmath>

void centerX(DisplayObject& object, double x) {
    // Rounded down to whole units: a width of 25 around 50 gives 37, not 37.5.
    object.setX(std::floor(x - object.width() / 2));
}

void centerY(DisplayObject& object, double y) {
    object.setY(std::floor(y - object.height() / 2));
}

void center(DisplayObject& object, Point middle) {
    centerX(object, middle.x);
    centerY(object, middle.y);
}

double rightOf(const DisplayObject& object) {
    return object.x() + object.width();
}

double bottomOf(const DisplayObject& object) {
    return object.y() + object.height();
}

Point middleOf(const DisplayObject& object) {
    return {object.x() + object.width() / 2, object.y() + object.height() / 2};
}

Point middleOf(const Rect& area) {
    return {area.x + area.width / 2, area.y + area.height / 2};
}

void scaleInto(DisplayObject& object, const Rect& area) {
    const Rect own = object.ownBounds();
    // An empty object would lead to a division by zero below.
    if (own.isEmpty()) return;
    // The tighter side decides: art of 200 by 50 in an area of 100 by 100 gets min(0.5, 2) = 0.5.
    // Smaller art is never enlarged.
    object.setScale(std::clamp(std::min(area.width / own.width, area.height / own.height), 0., 1.));
    center(object, middleOf(area));
}

TextFormat TextStyle::format() const {
    return {.font = std::string(PROJECT_FONT), .size = size, .rgb = rgb, .bold = bold, .align = align};
}

std::string onTwoLines(std::string_view name) {
    std::string lines(name);
    // Only the first blank becomes a line break; a name without one stays on one line.
    if (const std::size_t blank = lines.find(' '); blank != std::string::npos) lines[blank] = '\n';
    return lines;
}

TextField& addLabel(Container& parent, std::string_view text, const TextStyle& style) {
    auto& field = parent.add<TextField>(style.format(), text);
    field.setAutoSize(true);
    field.setPointerMode(PointerMode::None);
    return field;
}

TextField& addParagraph(Container& parent, std::string_view text, const TextStyle& style, double width) {
    auto& field = parent.add<TextField>(style.format(), text);
    field.setWordWrap(true);
    field.setWidth(width);
    field.setAutoSize(true);
    field.setPointerMode(PointerMode::None);
    return field;
}

void shrinkToFit(TextField& field, double maxWidth, double maxHeight) {
    constexpr double MIN_SIZE = 7;
    TextFormat format = field.defaultFormat();
    field.setFormat(format);
    // May end with the text still too large, once the size is down to the minimum; callers have to
    // deal with the rest.
    while (format.size > MIN_SIZE && (field.width() > maxWidth || field.height() > maxHeight)) {
        // The spacing shrinks with the letters, or tight lines would run into each other.
        format.lineSpacing *= (format.size - 1) / format.size;
        // Must follow the spacing, which is computed from the old size: size 20 with spacing 10
        // becomes 19 with 9.5, then 18 with 9.
        format.size -= 1;
        field.setFormat(format);
    }
}
