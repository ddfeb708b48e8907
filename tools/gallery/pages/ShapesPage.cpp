#include "gallery/pages/Pages.hpp"

#include "platform/Shape.hpp"

void shapesPage(GalleryPage& page) {
    const std::vector<ColorStop> colors {{0, 0xFFE680}, {1, 0xD0502E}}, clearing {{0, 0x3070C0}, {1, 0x3070C0, 0}};
    const Rect box {0, 0, 124, 72};
    const auto place = [&](int column, int row, std::string_view name) -> Shape& {
        const double x = 24 + column * 152., y = GalleryPage::TOP + 12 + row * 108.;
        page.write(x, y + box.height + 4, name, {.font = "Arial", .size = 11});
        auto& shape = page.add<Shape>();
        shape.setPosition(x, y);
        return shape;
    };
    place(0, 0, "rectangle").addRectangle(box, Paint::flat(0x3070C0));
    place(1, 0, "corners of 24 by 24").addRectangle(box, Paint::flat(0x3070C0), 24, 24);
    place(2, 0, "corners of 24 by 72").addRectangle(box, Paint::flat(0x3070C0), 24, 72);
    place(3, 0, "ellipse").addEllipse(box, Paint::flat(0x3070C0));
    place(0, 1, "gradient down").addRectangle(box, Paint::down(box, colors), 24, 24);
    place(1, 1, "gradient outward").addRectangle(box, Paint::outward(box, clearing));
    place(2, 1, "half clear").addRectangle(box, Paint::flat(0x3070C0, .5));
    place(3, 1, "polygon").addPolygon({{62, 0}, {124, 72}, {62, 52}, {0, 72}}, Paint::flat(0x3070C0));
}
