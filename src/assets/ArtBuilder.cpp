/*
 * Turns one piece of an SVG file into a tree of VectorPart objects. For each element add() takes
 * the style and addPart() makes the part, going down to the children through addContent(), which
 * calls add() again. Inherited is copied at each step down, so a style reaches an element's
 * descendants but not its siblings, while Own ends with the element. The counters of the Builder
 * span the whole walk and limit it.
 */
#include "assets/ArtBuilder.hpp"

#include "assets/ArtOutline.hpp"
#include "assets/ArtText.hpp"
#include "platform/Texts.hpp"

#include <algorithm>

namespace {

// The depth stops a "use" that leads back to itself, and it also limits the steps from one
// gradient to the next. It is not enough alone: when each level uses the next one ten times, a few
// levels already give thousands of parts, so these are counted too.
constexpr int DEEPEST = 60, MOST_PARTS = 20'000;
constexpr std::string_view FONT = "Comic Neue";

// This gives "sky", and so does a link with quotation marks inside the brackets. Without a closing
// mark the rest of the text is taken; a text that is no such link gives an empty view.
std::string_view idIn(std::string_view url) { // "url(#sky)"
    const std::size_t hash = url.find('#');
    return url.starts_with("url(") && hash != std::string_view::npos
        ? url.substr(hash + 1, url.find_first_of(")\"'", hash) - hash - 1)
        : std::string_view();
}

// "50%" gives 0.5, the same as ".5".
double share(std::string_view text) { // ".5" or "50%"
    return numberIn(text) / (text.ends_with('%') ? 100 : 1);
}

/// What an element hands on to all that it holds or uses. Texts are those of the files, which stay.
struct Inherited {
    // A "use" can lead into another file, so each colour remembers the file that set it. An id
    // such as "url(#sky)" must be looked up there and not in the file of the shape that inherits
    // it.
    ArtFile *fillFile, *lineFile; // Where their gradients are described.
    std::string_view fill = "#000000", line = "none";
    double fillOpacity = 1, lineOpacity = 1;
    Stroke stroke {};
    bool evenOdd = false, lineFirst = false;
    double fontSize = 16, letterSpacing = 0;
    std::string_view anchor = "start";
    // Pairs of a colour and the one to draw instead; null until a class brings some. Copies of
    // Inherited share the list, so it is replaced and never changed.
    std::shared_ptr<const Palette> palette {};
    bool isContour = false; // Only lines are drawn, without those inside the figure.
    // Set by the class "inside" within a contour. add() then passes over the element with all that
    // it holds.
    bool isLeftOut = false;
};

/// What an element keeps for itself.
struct Own {
    // The texts are kept until addPart(), because an animation needs its delay and origin as well,
    // and the three may be set in any order.
    std::string_view transform {}, clip {}, animation {}, delay {}, origin {};
    double opacity = 1;
};

// Links a property's name to the function that stores its value. Attributes, classes and the style
// attribute all go through this one table.
struct Setting {
    std::string_view name;
    void (*set)(Inherited& inherited, Own& own, std::string_view value, ArtFile& file);
};

// Only "none" is let through. Another value stops the whole piece with an error, whereas a
// property that is not in the table is passed over by set().
constexpr auto REFUSE = [](Inherited&, Own&, std::string_view value, ArtFile&) {
    if (value != "none") throw std::invalid_argument("Filters, masks, markers and blending are no part of the format");
};

// What is written to `all` reaches the descendants, what is written to `own` does not. Opacity
// belongs to `own` because it applies to a group as a whole: handed on, a group at .5 with a child
// would show that child at .25.
constexpr Setting SETTINGS[] {
    {"fill",
     [](Inherited& all, Own&, std::string_view value, ArtFile& file) { all.fill = value, all.fillFile = &file; }},
    {"stroke",
     [](Inherited& all, Own&, std::string_view value, ArtFile& file) { all.line = value, all.lineFile = &file; }},
    {"transform", [](Inherited&, Own& own, std::string_view value, ArtFile&) { own.transform = value; }},
    {"stroke-width",
     [](Inherited& all, Own&, std::string_view value, ArtFile&) { all.stroke.width = numberIn(value); }},
    {"opacity", [](Inherited&, Own& own, std::string_view value, ArtFile&) { own.opacity = numberIn(value); }},
    {"fill-opacity", [](Inherited& all, Own&, std::string_view value, ArtFile&) { all.fillOpacity = numberIn(value); }},
    {"stroke-opacity",
     [](Inherited& all, Own&, std::string_view value, ArtFile&) { all.lineOpacity = numberIn(value); }},
    {"fill-rule", [](Inherited& all, Own&, std::string_view value, ArtFile&) { all.evenOdd = value == "evenodd"; }},
    {"paint-order",
     [](Inherited& all, Own&, std::string_view value, ArtFile&) { all.lineFirst = value.starts_with("stroke"); }},
    {"stroke-dasharray",
     [](Inherited& all, Own&, std::string_view value, ArtFile&) { all.stroke.dashes = numbersIn(value); }},
    {"stroke-linejoin",
     [](Inherited& all, Own&, std::string_view value, ArtFile&) {
         // Any other word, "miter" included, gives the mitred join.
         all.stroke.join = value == "round" ? Stroke::Join::Round
             : value == "bevel"             ? Stroke::Join::Bevel
                                            : Stroke::Join::Miter;
     }},
    {"stroke-linecap",
     [](Inherited& all, Own&, std::string_view value, ArtFile&) {
         all.stroke.cap = value == "round" ? Stroke::Cap::Round
             : value == "square"           ? Stroke::Cap::Square
                                           : Stroke::Cap::Butt;
     }},
    {"clip-path", [](Inherited&, Own& own, std::string_view value, ArtFile&) { own.clip = idIn(value); }},
    {"animation", [](Inherited&, Own& own, std::string_view value, ArtFile&) { own.animation = value; }},
    {"animation-delay", [](Inherited&, Own& own, std::string_view value, ArtFile&) { own.delay = value; }},
    {"transform-origin", [](Inherited&, Own& own, std::string_view value, ArtFile&) { own.origin = value; }},
    {"font-size", [](Inherited& all, Own&, std::string_view value, ArtFile&) { all.fontSize = numberIn(value); }},
    {"letter-spacing",
     [](Inherited& all, Own&, std::string_view value, ArtFile&) { all.letterSpacing = numberIn(value); }},
    {"text-anchor", [](Inherited& all, Own&, std::string_view value, ArtFile&) { all.anchor = value; }},
    {"filter", REFUSE},
    {"mask", REFUSE},
    {"marker-start", REFUSE},
    {"marker-mid", REFUSE},
    {"marker-end", REFUSE},
    {"mix-blend-mode", REFUSE}};

// Serves a single piece. Its counters are not set back after build(), so buildDrawing() makes a
// new Builder each time.
class Builder {
public:
    // The piece's outermost element only gives the style that its content inherits. The Own that
    // takeStyle() returns is dropped here, and the element is not counted as a part.
    std::shared_ptr<const VectorPart> build(const ArtFile::Place& piece) {
        Inherited inherited {.fillFile = &piece.file, .lineFile = &piece.file};
        auto drawing = std::make_shared<VectorPart>();
        at(piece, [&] {
            takeStyle(piece, inherited);
            addContent(piece, inherited, *drawing);
        });
        return drawing;
    }

private:
    // Gives faults their place.
    template <class Work> static void at(const ArtFile::Place& place, Work work) {
        try {
            work();
        } catch (const std::invalid_argument& fault) {
            throw ArtError(place.file.name() + ':' + std::to_string(place.element.line()) + ": " + fault.what());
        }
    }

    static void set(std::string_view name, std::string_view value, Inherited& inherited, Own& own, ArtFile& file) {
        const auto setting = std::ranges::find(SETTINGS, name, &Setting::name);
        if (setting != std::end(SETTINGS)) setting->set(inherited, own, trimmed(value), file);
    }

    // Attributes first, then classes, then the element's own style: what comes later counts.
    static Own takeStyle(const ArtFile::Place& place, Inherited& inherited) {
        Own own;
        const auto& [file, element] = place;
        for (const auto& [name, value] : element.attributes()) set(name, value, inherited, own, file);
        // Classes apply in the order of the class attribute, not in that of the style sheet.
        for (const std::string_view name : wordsIn(element.attribute("class"))) {
            if (name == "contour") inherited.isContour = true;
            // This asks for a contour known so far, from an ancestor or from an earlier name. By
            // itself "contour inside" leaves the element out, while "inside contour" does not.
            if (name == "inside") inherited.isLeftOut = inherited.isContour;
            const ArtClass* const found = file.styles().findClass(name);
            if (!found) continue;
            for (const auto& [property, value] : found->properties) set(property, value, inherited, own, file);
            // Palettes add up over classes and ancestors, unlike the plain properties, where the
            // last value replaces the others.
            if (!found->palette.empty()) repaint(inherited.palette, found->palette);
        }
        for (const auto& [name, value] : propertiesIn(element.attribute("style")))
            set(name, value, inherited, own, file);
        return own;
    }

    // Lays the new palette over the old one. If the old one turns red into blue and green into
    // black, and the new one red into white, the result has red to white and green to black. A
    // fresh list is made because other elements still hold the old one.
    static void repaint(std::shared_ptr<const Palette>& palette, const Palette& with) {
        auto mixed = std::make_shared<Palette>(with);
        if (palette)
            for (const auto& entry : *palette)
                if (std::ranges::find(with, entry.first, &Palette::value_type::first) == with.end())
                    mixed->push_back(entry);
        palette = std::move(mixed);
    }

    // Without a usable viewBox, which takes four numbers with a positive width and height, the
    // children go straight into `to`. Otherwise they go into a part in between that carries the
    // scaling.
    void addContent(const ArtFile::Place& place, const Inherited& inherited, VectorPart& to) {
        const std::vector<double> box = numbersIn(place.element.attribute("viewBox"));
        if (box.size() != 4 || box[2] <= 0 || box[3] <= 0) {
            for (const XmlNode& inner : place.element.children()) add({place.file, inner}, inherited, to);
            return;
        }
        auto scaled = std::make_shared<VectorPart>();
        const auto factor = [&](std::string_view side, double units) {
            return numberIn(place.element.attribute(side), units) / units;
        };
        // The shift comes first, as it is in the box's own units. With the viewBox "10 0 100 50"
        // and a width of 200 the factor is 2, and an x of 60 lands at (60 - 10) * 2 = 100.
        scaled->place = Matrix::translation(-box[0], -box[1])
                            .then(Matrix::scaling(factor("width", box[2]), factor("height", box[3])));
        for (const XmlNode& inner : place.element.children()) add({place.file, inner}, inherited, *scaled);
        to.parts.push_back(std::move(scaled));
    }

    // `inherited` is taken by value on purpose: takeStyle() writes this element's style into it,
    // and the caller goes on to the siblings with its own copy.
    void add(const ArtFile::Place& place, Inherited inherited, VectorPart& to) {
        constexpr std::string_view UNSEEN[] {"defs",           "style", "clipPath", "linearGradient",
                                             "radialGradient", "title", "desc",     "metadata"};
        const std::string& kind = place.element.name();
        // Definitions draw nothing where they stand; gradients and clip paths are fetched by their
        // id when a shape asks for them. A colon marks a name from another XML namespace. None of
        // these count towards the limits.
        if (std::ranges::find(UNSEEN, kind) != std::end(UNSEEN) || kind.find(':') != std::string::npos) return;
        at(place, [&] {
            // An exception skips the decrement below, which does not matter because it ends the
            // build and the Builder with it.
            if (++_depth > DEEPEST) throw std::invalid_argument("This is nested too deeply, or it uses itself");
            if (++_parts > MOST_PARTS) throw std::invalid_argument("The piece has too many parts");
            // This must come before the test, as the element's own class can set isLeftOut.
            const Own own = takeStyle(place, inherited);
            if (!inherited.isLeftOut) addPart(place, inherited, own, to);
            --_depth;
        });
    }

    void addPart(const ArtFile::Place& place, const Inherited& inherited, const Own& own, VectorPart& to) {
        const auto& [file, element] = place;
        const auto number = [&element = element](std::string_view name) { return numberIn(element.attribute(name)); };
        auto part = std::make_shared<VectorPart>();
        part->name = element.attribute("data-name");
        part->place = readTransform(own.transform);
        part->opacity = own.opacity;
        if (!own.animation.empty()) part->motion = file.motion(own.animation, own.delay, own.origin);
        if (!own.clip.empty()) part->clip = clipPath(file, own.clip);

        if (element.name() == "use") {
            // The shift by x and y happens inside the element's transform. With x at 10 and a
            // transform of "scale(2)" the content moves by 20.
            part->place = Matrix::translation(number("x"), number("y")).then(part->place);
            const std::string_view link = element.attribute("xlink:href");
            // The target is built again for each use with the style inherited here, so one shape
            // can appear in several colours. The file may change at this point, as find() returns
            // a place with a file of its own.
            add(file.find(link.empty() ? element.attribute("href") : link), inherited, *part);
        } else if (element.name() == "g" || element.name() == "a") {
            addContent(place, inherited, *part);
        } else if (element.name() == "svg") { // A whole piece inside another one.
            part->place = Matrix::translation(number("x"), number("y")).then(part->place);
            Outline bounds;
            // The bounds are in the units of this part, since addContent() puts the scaling of a
            // viewBox one part deeper.
            bounds.addRectangle({0, 0, number("width"), number("height")});
            part->clip = std::make_shared<const Outline>(std::move(bounds));
            addContent(place, inherited, *part);
        } else {
            part->shape = shapeOf(place, inherited);
        }
        // Groups without content and shapes for which shapeOf() gave null leave no part behind,
        // even when they have a name.
        if (part->shape || !part->parts.empty()) join(std::move(part), to);
    }

    // Groups that do nothing by themselves vanish.
    static void join(std::shared_ptr<VectorPart> part, VectorPart& to) {
        // A name must stay to be found, and a clip, a motion, an opacity or a place applies to the
        // content as a whole. A group with none of these hands its parts to the parent, at the end
        // of the list, so the drawing order stays the same.
        const bool isPlain = part->name.empty() && !part->shape && !part->clip && !part->motion && part->opacity == 1
            && part->place == Matrix {};
        if (isPlain)
            std::ranges::move(part->parts, std::back_inserter(to.parts));
        else
            to.parts.push_back(std::move(part));
    }

    static std::shared_ptr<const Outline> clipPath(ArtFile& file, std::string_view id) {
        const XmlNode* const element = file.findId(id);
        if (!element) throw std::invalid_argument("There is no clip path " + std::string(id));
        Outline all;
        // The outlines of the direct children are gathered into one.
        for (const XmlNode& shape : element->children()) all.add(*file.outlineOf(shape));
        return std::make_shared<const Outline>(std::move(all));
    }

    // None when nothing of it is to be drawn.
    static std::shared_ptr<const VectorShape> shapeOf(const ArtFile::Place& place, const Inherited& style) {
        auto shape = std::make_shared<VectorShape>();
        // The outline must be there before the paints, because gradient() measures its bounds.
        shape->outline = place.element.name() == "text" ? lettering(place, style) : place.file.outlineOf(place.element);
        shape->line = style.stroke;
        // Without a width the paint keeps its default, just as for a line of "none".
        if (style.stroke.width > 0)
            shape->line.paint = paint(*style.lineFile, style.line, style.lineOpacity, style, *shape->outline);
        // A contour gets no fill, so without a line nothing would be left to draw.
        if (style.isContour && shape->line.paint.kind == Paint::Kind::None) return nullptr;
        if (!style.isContour)
            shape->fill = paint(*style.fillFile, style.fill, style.fillOpacity, style, *shape->outline);
        shape->evenOdd = style.evenOdd;
        shape->lineFirst = style.lineFirst;
        return shape;
    }

    // The palette applies to flat colours only; the stops of a gradient keep theirs. It is looked
    // up once: with red to blue and blue to green, a red shape becomes blue.
    static Paint paint(
        ArtFile& file, std::string_view value, double opacity, const Inherited& style, const Outline& outline) {
        if (value == "none") return {};
        if (value.starts_with("url(")) return gradient(file, idIn(value), opacity, outline);
        std::uint32_t rgb = readColor(value);
        if (style.palette) {
            const auto other = std::ranges::find(*style.palette, rgb, &Palette::value_type::first);
            if (other != style.palette->end()) rgb = other->second;
        }
        return Paint::flat(rgb, opacity);
    }

    // An element that is not a linear gradient is read as a radial one. The points are kept as
    // written, and paint.place carries them into the shape's coordinates.
    static Paint gradient(ArtFile& file, std::string_view id, double opacity, const Outline& outline) {
        const XmlNode* const element = file.findId(id);
        if (!element) throw std::invalid_argument("There is no gradient " + std::string(id));
        const auto at = [&](std::string_view name, double otherwise) {
            return element->hasAttribute(name) ? share(element->attribute(name)) : otherwise;
        };
        Paint paint;
        if (element->name() == "linearGradient") {
            paint.kind = Paint::Kind::Linear;
            paint.from = {at("x1", 0), at("y1", 0)};
            paint.to = {at("x2", 1), at("y2", 0)};
        } else {
            paint.kind = Paint::Kind::Radial;
            // The centre is set before the focus, which falls back on it.
            paint.to = {at("cx", .5), at("cy", .5)};
            paint.from = {at("fx", paint.to.x), at("fy", paint.to.y)};
            paint.radius = at("r", .5);
        }
        paint.place = readTransform(element->attribute("gradientTransform"));
        if (element->attribute("gradientUnits") != "userSpaceOnUse") { // In shares of the shape's box.
            const Rect box = outline.bounds();
            // Maps 0 to 1 onto the box after the gradient's own transform: with x 20 and width
            // 100, a share of .5 lands at 70. A straight line has a box without height or width,
            // and the minimum keeps the matrix from collapsing to zero there.
            paint.place = paint.place.then({std::max(box.width, 1e-3), 0, 0, std::max(box.height, 1e-3), box.x, box.y});
        }

        const XmlNode* holder = element; // Editors keep the stops in a gradient of their own.
        // Follows the links until a gradient has stops. Only these are borrowed; the points and
        // the units stay those of the first element. The step limit ends a ring of links.
        for (int step = 0; step < DEEPEST && holder->children("stop").empty(); ++step) {
            const std::string_view link = holder->attribute("xlink:href");
            // Cuts off the "#". The minimum is needed because substr(1) throws on an empty text.
            const XmlNode* const next = file.findId(link.substr(std::min<std::size_t>(1, link.size())));
            if (!next) break;
            holder = next;
        }
        for (const XmlNode* stop : holder->children("stop")) {
            std::string_view color = stop->attribute("stop-color");
            double alpha = numberIn(stop->attribute("stop-opacity"), 1);
            // Read after the attributes, so that the style wins over them.
            for (const auto& [name, value] : propertiesIn(stop->attribute("style"))) {
                if (name == "stop-color") color = value;
                if (name == "stop-opacity") alpha = numberIn(value);
            }
            // The two opacities multiply: a stop at .5 in a shape at .8 gets .4.
            paint.stops.push_back({share(stop->attribute("offset")), readColor(color), alpha * opacity});
        }
        return paint;
    }

    static std::shared_ptr<const Outline> lettering(const ArtFile::Place& place, const Inherited& style) {
        std::string look = std::to_string(style.fontSize) + ' ' + std::to_string(style.letterSpacing) + ' ';
        // The outline is kept with the file, under the element and its look, because a text that
        // is used twice can inherit another size, spacing or anchor. Colours are no part of the
        // key, as they do not change the outline. The reference lets the next line fill the file's
        // own slot.
        auto& outline = place.file.letteringOf(place.element, look.append(style.anchor));
        if (!outline) outline = std::make_shared<const Outline>(writeLetters(place.element, style));
        return outline;
    }

    // Each letter by itself, without kerning, so that it can be moved and turned.
    static Outline writeLetters(const XmlNode& element, const Inherited& style) {
        const XmlNode& span = element.child("tspan"); // Editors put one around the words.
        const XmlNode& run = span ? span : element;
        const auto attribute = [&](std::string_view name) {
            // What the span does not set is taken from the text element around it.
            return (run.hasAttribute(name) ? run : element).attribute(name);
        };
        const std::vector<double> dx = numbersIn(attribute("dx")), dy = numbersIn(attribute("dy")),
                                  turns = numbersIn(attribute("rotate"));
        // Letters beyond the end of the list are not shifted. A shift also moves the letters after
        // it, since x and y run on.
        const auto at = [](const std::vector<double>& values, std::size_t index) {
            return index < values.size() ? values[index] : 0;
        };

        std::vector<std::string> letters;
        std::vector<double> widths;
        double total = 0;
        for (const char32_t letter : toCodePoints(run.trimmedText())) {
            letters.push_back(toUtf8({&letter, 1}));
            widths.push_back(Letters::advance(letters.back(), FONT, true, style.fontSize) + style.letterSpacing);
            // The total includes the shifts and the spacing after the last letter. Two letters 10
            // wide with a spacing of 2 make 24, so "middle" starts them 12 before x.
            total += widths.back() + at(dx, letters.size() - 1);
        }
        const double before = style.anchor == "middle" ? total / 2 : style.anchor == "end" ? total : 0;
        double x = numberIn(attribute("x")) - before, y = numberIn(attribute("y"));
        Outline outline;
        for (std::size_t i = 0; i < letters.size(); ++i) {
            x += at(dx, i), y += at(dy, i);
            // The last turn holds for all further letters: "10 20" turns four letters by 10, 20,
            // 20 and 20.
            const double turn = turns.empty() ? 0 : turns[std::min(i, turns.size() - 1)];
            // Turning comes before moving, so the letter turns about its own origin. The other way
            // round it would swing about the origin of the drawing.
            outline.add(
                Letters::outline(letters[i], FONT, true, style.fontSize),
                Matrix::rotation(turn).then(Matrix::translation(x, y)));
            x += widths[i];
        }
        return outline;
    }

    // _depth falls again when an element is done, while _parts only grows.
    int _depth = 0, _parts = 0;
};

} // namespace

std::shared_ptr<const VectorPart> buildDrawing(const ArtFile::Place& piece) {
    return Builder().build(piece);
}
