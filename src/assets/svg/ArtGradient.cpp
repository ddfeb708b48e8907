/*
 * Turns a gradient element into a paint for one particular shape. Its geometry comes from the
 * element itself, its stops perhaps from a linked one, and the shape's bounds decide where it
 * lies, so the result cannot be shared between shapes of different size.
 */
#include "assets/svg/ArtGradient.hpp"

#include "assets/svg/ArtOutline.hpp"
#include "assets/svg/ArtText.hpp"

#include <algorithm>

namespace {

double share(std::string_view text) { // ".5" or "50%"
    return numberIn(text) / (text.ends_with('%') ? 100 : 1);
}

ColorStop readStop(const XmlNode& stop, double opacity) {
    std::string_view color = stop.attribute("stop-color");
    double alpha = numberIn(stop.attribute("stop-opacity"), 1);
    // Read after the attributes, so the style wins over them, as in CSS.
    for (const auto& [name, value] : propertiesIn(stop.attribute("style"))) {
        if (name == "stop-color") color = value;
        if (name == "stop-opacity") alpha = numberIn(value);
    }
    // A stop of .5 in a shape of opacity .8 ends up at .4.
    return {share(stop.attribute("offset")), readColor(color), alpha * opacity};
}

} // namespace

Paint readGradient(const ArtFile& file, std::string_view url, double opacity, const Outline& shape) {
    constexpr std::size_t MAX_STOPS = 50;
    const XmlNode& gradient = file.findHere(url);
    const auto at = [&](std::string_view name, double otherwise) {
        return gradient.hasAttribute(name) ? share(gradient.attribute(name)) : otherwise;
    };
    Paint paint;
    if (gradient.name() == "linearGradient") {
        paint.kind = Paint::Kind::Linear;
        paint.from = {at("x1", 0), at("y1", 0)};
        paint.to = {at("x2", 1), at("y2", 0)};
    } else {
        paint.kind = Paint::Kind::Radial;
        // The centre has to be set first, because the focus falls back to it.
        paint.to = {at("cx", .5), at("cy", .5)};
        paint.from = {at("fx", paint.to.x), at("fy", paint.to.y)};
        paint.radius = at("r", .5);
    }
    paint.place = readTransform(gradient.attribute("gradientTransform"));
    if (gradient.attribute("gradientUnits") != "userSpaceOnUse") { // In shares of the shape's box.
        const Rect box = shape.bounds();
        // Applied after the gradient's own transform. In a box of 100 by 50 at 10, 20, the point
        // .5, .5 lands on 60, 45. The least size keeps the matrix invertible for a flat shape,
        // such as a level line.
        paint.place = paint.place.then({std::max(box.width, 1e-3), 0, 0, std::max(box.height, 1e-3), box.x, box.y});
    }

    // Editors keep the stops in a gradient of their own.
    const std::string_view link = gradient.attribute("xlink:href");
    // With a link, the gradient's own stops are not read, and the link is followed one step only.
    for (const XmlNode* stop : (link.empty() ? gradient : file.findHere(link)).children("stop"))
        paint.stops.push_back(readStop(*stop, opacity));
    if (paint.stops.size() > MAX_STOPS) throw std::invalid_argument("The gradient has too many stops");
    return paint;
}
