/*
 * Fills a gallery page with one room for each sample, and each room holds a single Shape drawn
 * into the same 144 by 84 box, so only the outline and the paint differ.
 */
#include "gallery/pages/Pages.hpp"

#include "platform/display/Shape.hpp"

void shapesPage(GalleryPage& page) {
    const Rect box {0, 0, 144, 84};
    const Paint blue = Paint::flat(0x3070C0);
    const std::vector<ColorStop> colors {{0, 0xFFE680}, {1, 0xD0502E}}, clearing {{0, 0x3070C0}, {1, 0x3070C0, 0}};
    const auto add = [&](std::string_view name) -> Shape& {
        return page.addRoom(box.width, box.height, name).add<Shape>();
    };
    add("rectangle").addRectangle(box, blue);
    add("corners of 24 by 24").addRectangle(box, blue, 24, 24);
    // A corner 84 high is as tall as the box, so two on one side ask for twice the height there
    // is.
    add("corners of 24 by 84").addRectangle(box, blue, 24, 84);
    add("ellipse").addEllipse(box, blue);
    add("gradient down").addRectangle(box, Paint::down(box, colors), 24, 24);
    add("gradient outward").addRectangle(box, Paint::outward(box, clearing));
    add("half clear").addRectangle(box, Paint::flat(0x3070C0, .5));
    add("polygon").addPolygon({{72, 0}, {144, 84}, {72, 60}, {0, 84}}, blue);
}
