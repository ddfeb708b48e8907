#include "widgets/FittedText.hpp"

#include "base/Strings.hpp"
#include "widgets/Layout.hpp"

#include <string>

namespace {

constexpr double MIN_TEXT_SIZE = 9;
/// No area has room for more code points than this, and laying out far more would hold up the frame.
constexpr std::size_t MAX_MARKUP_LENGTH = 4000;

void place(TextField& field, const Rect& area) {
    if (field.height() > area.height) {
        field.setAutoSize(false);
        field.setHeight(area.height);
    }
    center(field, middleOf(area));
}

} // namespace

void fitInto(TextField& field, const Rect& area) {
    shrinkToFit(field, area.width, area.height);
    place(field, area);
}

void fitMarkupInto(TextField& field, std::string_view markup, const Rect& area) {
    const std::string shown = toUtf8(toCodePoints(markup).substr(0, MAX_MARKUP_LENGTH));
    const TextFormat usual = field.defaultFormat();
    field.setAutoSize(true);
    field.setMarkup(shown);
    for (TextFormat smaller = usual; field.height() > area.height && smaller.size > MIN_TEXT_SIZE;) {
        smaller.size -= 1;
        field.setDefaultFormat(smaller);
        field.setMarkup(shown);
    }
    field.setDefaultFormat(usual);
    place(field, area);
}
