/*
 * Compares setting and drawing a dialog's text through TextField with the same work done by pango
 * and cairo. Both sides get the same sentences, font size, width and density, and the result is
 * printed as a ratio. The field is set up once and given new text in each run, while the pango
 * side builds its surface and layout anew.
 */
#include "Figure.hpp"

#include "platform/painting/Draw.hpp"
#include "platform/text/TextField.hpp"

#include <pango/pangocairo.h>

#include <string>

namespace {

// The surface for pango is therefore 300 * 2.5 = 750 pixels wide.
constexpr double DENSITY = 2.5, WIDTH = 300;

// A new number in each text keeps a run from reusing the layout of the one before.
std::string dialogText(int number) {
    return "The monsters have found their way into the garden again, and this time they have brought "
        + std::to_string(number) + " friends. Do you want to lay out more biscuits, or shall we try the plums first?";
}

// Letters as outlines, as ours are: pango's quicker way pushes each of them to a whole pixel.
void drawWithPango(const std::string& text) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(WIDTH * DENSITY), 200);
    cairo_t* canvas = cairo_create(surface);
    cairo_scale(canvas, DENSITY, DENSITY);
    PangoLayout* layout = pango_cairo_create_layout(canvas);
    PangoFontDescription* font = pango_font_description_from_string("Liberation Sans");
    // An absolute size counts in units of the canvas and not in points, so 14 here matches the
    // size of 14 in the field.
    pango_font_description_set_absolute_size(font, 14 * PANGO_SCALE);
    pango_layout_set_font_description(layout, font);
    pango_layout_set_width(layout, int(WIDTH) * PANGO_SCALE);
    pango_layout_set_text(layout, text.c_str(), -1);
    pango_cairo_layout_path(canvas, layout);
    cairo_fill(canvas);
    pango_font_description_free(font);
    g_object_unref(layout);
    cairo_destroy(canvas);
    cairo_surface_destroy(surface);
}

} // namespace

/// A dialog's text set and drawn, beside pango alone.
int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "text")) return 0;
    TextField field({.font = "Arial", .size = 14});
    field.setWidth(WIDTH);
    field.setWordWrap(true);
    field.setAutoSize(true);
    int number = 0;
    // The counter runs on into our side, so no text comes twice.
    const double yardstick = bestOf(200, [&] { drawWithPango(dialogText(++number)); });
    const double ours = bestOf(200, [&] {
        field.setText(dialogText(++number));
        draw(field, {.density = DENSITY});
    });
    printRatio("text", ours, {"one thread each, beside pango", yardstick}, 1.3);
}
