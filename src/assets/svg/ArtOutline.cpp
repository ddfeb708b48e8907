/*
 * Turns the geometry of one SVG element into an Outline, and a transform attribute into a single
 * Matrix. A path goes straight to readPath(), while the other shapes are built here from
 * attributes read with numberIn() and numbersIn(). A clipPath calls traceShape() again for its
 * children and gathers their outlines in one. An element or transform name that is not known
 * throws std::invalid_argument.
 */
#include "assets/svg/ArtOutline.hpp"

#include "assets/svg/ArtPath.hpp"
#include "assets/svg/ArtText.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

static void addEllipse(Outline& to, double x, double y, double radiusX, double radiusY) {
    if (radiusX <= 0 || radiusY <= 0) return;
    Outline circle;
    circle.addEllipse({-1, -1, 2, 2});
    // SVG starts an ellipse at its right end, which matters for dashes.
    const Matrix turn = Matrix::rotation(90);
    // The turn must come before the scaling. With radii of 3 and 1, turning afterwards would leave
    // the ellipse 1 wide and 3 high.
    to.add(circle, turn.then(Matrix::scaling(radiusX, radiusY)).then(Matrix::translation(x, y)));
}

Outline traceShape(const XmlNode& shape) {
    const auto at = [&](std::string_view name) { return numberIn(shape.attribute(name)); };
    const std::string& kind = shape.name();
    if (kind == "path") return readPath(shape.attribute("d"));

    Outline outline;
    if (kind == "rect") {
        const Rect area {at("x"), at("y"), at("width"), at("height")};
        // One value serves both directions, and ry is read only when rx is absent: an rx of 4
        // passes 8 twice.
        const double corner = 2 * at(shape.hasAttribute("rx") ? "rx" : "ry");
        if (!area.isEmpty()) outline.addRectangle(area, corner, corner);
    } else if (kind == "circle") {
        addEllipse(outline, at("cx"), at("cy"), at("r"), at("r"));
    } else if (kind == "ellipse") {
        addEllipse(outline, at("cx"), at("cy"), at("rx"), at("ry"));
    } else if (kind == "line") {
        outline.moveTo(at("x1"), at("y1"));
        outline.lineTo(at("x2"), at("y2"));
    } else if (kind == "polyline" || kind == "polygon") {
        const std::vector<double> numbers = numbersIn(shape.attribute("points"));
        // Numbers are taken in pairs, so an odd one at the end is dropped: "0,0 4,0 4" gives two
        // points. Adding to i, not subtracting from size(), keeps an empty list from wrapping
        // around.
        for (std::size_t i = 0; i + 1 < numbers.size(); i += 2) {
            if (i == 0) {
                outline.moveTo(numbers[i], numbers[i + 1]);
            } else {
                outline.lineTo(numbers[i], numbers[i + 1]);
            }
        }
        if (kind == "polygon" && !outline.isEmpty()) outline.close();
    } else if (kind == "clipPath") {
        for (const XmlNode& part : shape.children()) outline.add(traceShape(part));
    } else {
        throw std::invalid_argument("<" + kind + "> is no part of the format");
    }
    return outline;
}

Matrix readTransform(std::string_view text) {
    constexpr double DEGREE = std::numbers::pi / 180;
    Matrix whole;
    while (true) {
        // Without a "(" the search for ")" starts at the end of the text and finds nothing, which
        // ends the loop.
        const std::size_t open = text.find('('), close = text.find(')', std::min(open, text.size()));
        if (close == std::string_view::npos) return whole;
        std::string_view name = trimmed(text.substr(0, open));
        if (name.starts_with(',')) name = trimmed(name.substr(1));
        const std::vector<double> numbers = numbersIn(text.substr(open, close - open));
        // Arguments that were left out take their defaults. "scale(2)" has no second number, so it
        // falls back on the first and scales both axes by 2.
        const auto at = [&](std::size_t index, double otherwise = 0) {
            return index < numbers.size() ? numbers[index] : otherwise;
        };
        Matrix step;
        if (name == "translate")
            step = Matrix::translation(at(0), at(1));
        else if (name == "scale")
            step = Matrix::scaling(at(0, 1), at(1, at(0, 1)));
        else if (name == "rotate")
            step = Matrix::translation(-at(1), -at(2))
                       .then(Matrix::rotation(at(0)))
                       .then(Matrix::translation(at(1), at(2)));
        else if (name == "matrix")
            step = {at(0, 1), at(1), at(2), at(3, 1), at(4), at(5)};
        else if (name == "skewX")
            step.c = std::tan(at(0) * DEGREE);
        else if (name == "skewY")
            step.b = std::tan(at(0) * DEGREE);
        else
            throw std::invalid_argument('"' + std::string(name) + "\" is no transform");
        // With "translate(2 4) scale(.5)" the point 10,10 is first scaled to 5,5 and then moved to
        // 7,9.
        whole = step.then(whole); // The first one stands outermost.
        text.remove_prefix(close + 1);
    }
}
