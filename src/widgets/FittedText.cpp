/*
 * Shrinks a text towards the size of its area, limits the field's height if it is still too high,
 * and centres it, with shrinkToFit doing the work for plain text and a loop of its own for markup.
 */
#include "widgets/FittedText.hpp"

#include "widgets/Layout.hpp"

namespace {

constexpr double MIN_TEXT_SIZE = 9;

void place(TextField& field, const Rect& area) {
    if (field.height() > area.height) {
        field.setAutoSize(false);
        field.setHeight(area.height);
    }
    center(field, middleOf(area));
}

} // namespace

void fitInto(TextField& field, const Rect& area) {
    // An earlier call may have switched this off in place().
    field.setAutoSize(true);
    shrinkToFit(field, area.width, area.height);
    place(field, area);
}

void fitMarkupInto(TextField& field, std::string_view markup, const Rect& area) {
    const TextFormat usual = field.defaultFormat();
    field.setAutoSize(true);
    field.setMarkup(markup);
    for (TextFormat smaller = usual; field.height() > area.height && smaller.size > MIN_TEXT_SIZE;) {
        smaller.size -= 1;
        field.setDefaultFormat(smaller);
        field.setMarkup(markup);
    }
    // The next call then starts from the usual size again.
    field.setDefaultFormat(usual);
    place(field, area);
}
