/*
 * Computes the style of an element from that of its parent. inside() copies the parent's style,
 * clears what is not inherited and sends attributes, class properties and the style attribute
 * through set(), which looks the name up in SETTINGS and calls its function. Most values are
 * stored as parsed numbers or views, but colours stay text until fillOf() or lineOf() needs them.
 * Only then does paint() look up a gradient, or parse the colour and swap it by the palette that
 * repaint() has gathered on the way down.
 */
#include "assets/svg/ElementStyle.hpp"

#include "assets/svg/ArtGradient.hpp"
#include "assets/svg/ArtText.hpp"

#include <algorithm>
#include <numeric>
#include <stdexcept>

namespace {

void refuse(ElementStyle&, std::string_view value) {
    // The value "none" has no effect and is let through, so a drawing may state it.
    if (value != "none") throw std::invalid_argument("Filters, masks, markers and blending are no part of the format");
}

void readDashes(ElementStyle& style, std::string_view value) {
    constexpr double SHORTEST = .1; // Finer ones cannot be seen and take long to paint.
    constexpr std::size_t MAX_DASHES = 20;
    std::vector<double> dashes = numbersIn(value);
    // The sum is checked, not the single dashes, so "0 4" is fine while "0 0" is refused. "none"
    // holds no numbers, gives an empty list and clears inherited dashes.
    if (dashes.size() > MAX_DASHES || std::ranges::any_of(dashes, [](double dash) { return dash < 0; })
        || (!dashes.empty() && std::accumulate(dashes.begin(), dashes.end(), 0.) < SHORTEST))
        throw std::invalid_argument('"' + std::string(value) + "\" are no dashes");
    style.stroke.dashes = std::move(dashes);
}

Stroke::Join joinNamed(std::string_view name) {
    if (name == "round") return Stroke::Join::Round;
    // An unknown name falls back to the default of SVG, as it does in capNamed().
    return name == "bevel" ? Stroke::Join::Bevel : Stroke::Join::Miter;
}

Stroke::Cap capNamed(std::string_view name) {
    if (name == "round") return Stroke::Cap::Round;
    return name == "square" ? Stroke::Cap::Square : Stroke::Cap::Butt;
}

struct Setting {
    std::string_view name;
    void (*set)(ElementStyle& style, std::string_view value);
};

// Names that are not in this table are ignored by set(), which is how attributes such as "d" or
// "id" pass without effect. "data-frame" counts from 1, so a value of 5 runs the animations 4
// frames ahead.
constexpr Setting SETTINGS[] {
    {"fill",
     [](auto& style, auto value) {
         // The file is kept with the value because an element in another file may inherit it, and
         // "url(#sky)" must still be looked up where it was written.
         style.fill = {value, style.own.file};
     }},
    {"stroke",
     [](auto& style, auto value) {
         style.line = {value, style.own.file};
     }},
    {"transform", [](auto& style, auto value) { style.own.transform = value; }},
    {"stroke-width", [](auto& style, auto value) { style.stroke.width = numberIn(value); }},
    {"opacity", [](auto& style, auto value) { style.own.opacity = numberIn(value); }},
    {"fill-opacity", [](auto& style, auto value) { style.fillOpacity = numberIn(value); }},
    {"stroke-opacity", [](auto& style, auto value) { style.lineOpacity = numberIn(value); }},
    {"fill-rule", [](auto& style, auto value) { style.evenOdd = value == "evenodd"; }},
    {"paint-order", [](auto& style, auto value) { style.lineFirst = value.starts_with("stroke"); }},
    {"stroke-dasharray", readDashes},
    {"stroke-linejoin", [](auto& style, auto value) { style.stroke.join = joinNamed(value); }},
    {"stroke-linecap", [](auto& style, auto value) { style.stroke.cap = capNamed(value); }},
    {"clip-path", [](auto& style, auto value) { style.own.clip = value; }},
    {"animation", [](auto& style, auto value) { style.own.movement.animation = value; }},
    {"animation-delay", [](auto& style, auto value) { style.own.movement.delay = value; }},
    {"transform-origin", [](auto& style, auto value) { style.own.movement.origin = value; }},
    {"data-frame", [](auto& style, auto value) { style.framesAhead = static_cast<int>(numberIn(value)) - 1; }},
    {"font-size", [](auto& style, auto value) { style.fontSize = numberIn(value); }},
    {"letter-spacing", [](auto& style, auto value) { style.letterSpacing = numberIn(value); }},
    {"text-anchor", [](auto& style, auto value) { style.anchor = value; }},
    {"filter", refuse},
    {"mask", refuse},
    {"marker-start", refuse},
    {"marker-mid", refuse},
    {"marker-end", refuse},
    {"mix-blend-mode", refuse}};

} // namespace

// Attributes first, then classes, then the element's own style: what comes later counts.
ElementStyle ElementStyle::inside(const ArtFile::Place& place) const {
    const auto& [file, element] = place;
    ElementStyle style = *this;
    // A parent's transform, clip, movement and opacity must not be handed on as the child's own.
    // The file has to be set before the first call of set(), as "fill" and "stroke" copy it.
    style.own = {.file = &file};
    for (const auto& [name, value] : element.attributes()) style.set(name, value);
    // Classes apply in the order in which the attribute lists them, not in that of the style
    // sheet.
    for (const std::string_view name : wordsIn(element.attribute("class"))) {
        if (name == "contour") style.isContour = true;
        // This takes effect only when an ancestor or an earlier class in the same list has set the
        // contour.
        if (name == "inside") style.isLeftOut = style.isContour;
        const ArtClass* const found = file.styles().findClass(name);
        // "contour" and "inside" work without a rule in the CSS, so a class that is not found is
        // no fault.
        if (!found) continue;
        for (const auto& [property, value] : found->properties) style.set(property, value);
        if (!found->palette.empty()) style.repaint(found->palette);
    }
    for (const auto& [name, value] : propertiesIn(element.attribute("style"))) style.set(name, value);
    // The frames are inherited but the movement is not, so they are copied over once all sources
    // have been read.
    style.own.movement.framesAhead = style.framesAhead;
    return style;
}

void ElementStyle::set(std::string_view name, std::string_view value) {
    const auto setting = std::ranges::find(SETTINGS, name, &Setting::name);
    if (setting != std::end(SETTINGS)) setting->set(*this, trimmed(value));
}

void ElementStyle::repaint(const Palette& with) {
    // A new map is made because the old one is shared with the parent's style and perhaps its
    // other children.
    auto mixed = std::make_shared<Palette>(with);
    // The element's own entries win over inherited ones. If the parent maps A to B and C to D, and
    // this class maps A to E, the result maps A to E and C to D.
    if (palette) mixed->insert(palette->begin(), palette->end()); // What is there already stays.
    palette = std::move(mixed);
}

Paint ElementStyle::paint(const Color& color, double opacity, const Outline& outline) const {
    if (color.value == "none") return {};
    if (color.value.starts_with("url(")) return readGradient(*color.file, color.value, opacity, outline);
    // Colours are parsed only here, so a malformed one throws when it is painted, not in inside().
    std::uint32_t rgb = readColor(color.value);
    if (palette) {
        // The lookup happens once: a replacement that is itself a key colour is not replaced
        // again.
        const auto other = palette->find(rgb);
        if (other != palette->end()) rgb = other->second;
    }
    return Paint::flat(rgb, opacity);
}
