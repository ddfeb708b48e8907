/*
 * Walks the element tree of a piece and turns it into a tree of vector parts. add() guards and
 * charges for each element, addPart() makes its part, and containers lead back through
 * addContent() to add(), while other elements end in shapeOf(). Styles are handed down from holder
 * to child. Work is charged before most of the costly steps, so that a drawing over the budget
 * stops early.
 */
#include "assets/svg/ArtBuilder.hpp"

#include "assets/svg/ArtOutline.hpp"
#include "assets/svg/ArtText.hpp"
#include "assets/svg/Lettering.hpp"

#include <algorithm>
#include <tuple>

namespace {

constexpr int MAX_DEPTH = 60;

// Prices, in the units of ArtFile::spend().
constexpr std::size_t NODE_WORK = 10;
constexpr std::size_t POINT_WORK = 10;
constexpr double LETTER_WORK = 2000;

std::size_t attributeBytes(const XmlNode& element) {
    std::size_t bytes = NODE_WORK + element.name().size();
    for (const auto& [name, value] : element.attributes()) bytes += name.size() + value.size();
    return bytes;
}

// Goes one level down only, which covers a gradient with its stops.
std::size_t attributeBytesWithChildren(const XmlNode& element) {
    std::size_t bytes = attributeBytes(element);
    for (const XmlNode& inner : element.children()) bytes += attributeBytes(inner);
    return bytes;
}

/// What it takes to look a colour up. A gradient is read anew for each shape.
std::size_t colorWork(const ElementStyle::Color& color) {
    // A plain colour costs its length. For a gradient, the reference is resolved in the file that
    // the colour carries, and a missing one already throws here.
    if (!color.value.starts_with("url(")) return color.value.size();
    const XmlNode& gradient = color.file->findHere(color.value);
    const std::string_view link = gradient.attribute("xlink:href");
    return color.value.size() + attributeBytesWithChildren(gradient)
        + (link.empty() ? 0 : attributeBytesWithChildren(color.file->findHere(link)));
}

// Serves for a single build() call. The depth and the cache of letterings belong to that one
// drawing.
class Builder {
public:
    explicit Builder(const ArtFile::Place& piece) : _piece(piece) {}

    std::shared_ptr<const VectorPart> build() {
        auto drawing = std::make_shared<VectorPart>();
        // The piece goes straight to addContent(), so its drawing is not clipped to its width and
        // height, as an inner svg is in addPart().
        at(_piece, [&] {
            spendOnStyle(_piece);
            addContent(_piece, ElementStyle().inside(_piece), *drawing);
        });
        return drawing;
    }

private:
    // Charges the file of the piece being built, even for elements that come from another file.
    void spend(std::size_t work) { _piece.file.spend(static_cast<double>(work)); }

    // Every use of an element reads its attributes and its classes again.
    void spendOnStyle(const ArtFile::Place& place) {
        spend(attributeBytes(place.element));
        for (const std::string_view name : wordsIn(place.element.attribute("class"))) {
            const ArtClass* const found = place.file.styles().findClass(name);
            // A class without a definition is ignored, not a fault.
            if (!found) continue;
            for (const auto& [property, value] : found->properties) spend(NODE_WORK + property.size() + value.size());
            if (!found->palette.empty()) spend(NODE_WORK * MAX_KEY_COLORS);
        }
    }

    // Runs the work, and adds the file and line to its fault.
    template <class Work> static void at(const ArtFile::Place& place, Work work) {
        // ArtError is no std::invalid_argument, so the outer calls let it pass, and the message
        // keeps the place of the innermost element.
        try {
            work();
        } catch (const std::invalid_argument& fault) {
            throw ArtError(place.file.name(), place.element.line(), fault.what());
        }
    }

    void addContent(const ArtFile::Place& place, const ElementStyle& style, VectorPart& to) {
        const std::vector<double> box = numbersIn(place.element.attribute("viewBox"));
        // Without a usable viewBox, the children go into the given part as they are. The check
        // also keeps factor() from dividing by zero.
        if (box.size() != 4 || box[2] <= 0 || box[3] <= 0) {
            for (const XmlNode& inner : place.element.children()) add({place.file, inner}, style, to);
            return;
        }
        auto scaled = std::make_shared<VectorPart>();
        const auto factor = [&](std::string_view side, double units) {
            return numberIn(place.element.attribute(side), units) / units;
        };
        // Moves the corner of the box to 0, 0 and then stretches each axis by itself. With viewBox
        // "10 20 50 100" and a width and height of 100, the factors are 2 and 1, and the point 60,
        // 120 lands on 100, 100. A side that is not given falls back to the box's own, so its
        // factor is 1.
        scaled->place = Matrix::translation(-box[0], -box[1])
                            .then(Matrix::scaling(factor("width", box[2]), factor("height", box[3])));
        for (const XmlNode& inner : place.element.children()) add({place.file, inner}, style, *scaled);
        to.parts.push_back(std::move(scaled));
    }

    void add(const ArtFile::Place& place, const ElementStyle& holder, VectorPart& to) {
        constexpr std::string_view UNSEEN[] {"defs",           "style", "clipPath", "linearGradient",
                                             "radialGradient", "title", "desc",     "metadata"};
        const std::string& kind = place.element.name();
        // Charged before the test below, so elements that are skipped cost something too.
        spend(NODE_WORK + kind.size());
        if (std::ranges::find(UNSEEN, kind) != std::end(UNSEEN) || kind.find(':') != std::string::npos) return;
        at(place, [&] {
            // An element that uses one of its own holders would go round for ever, and this count
            // ends it at the 61st level. A throw leaves the count raised, which does no harm
            // because it ends the whole build.
            if (++_depth > MAX_DEPTH) throw std::invalid_argument("This is nested too deeply, or it uses itself");
            _piece.file.spend(ArtFile::PART_WORK);
            spendOnStyle(place);
            const ElementStyle style = holder.inside(place);
            // An element that is left out has paid for its style, but nothing inside it is
            // visited.
            if (!style.isLeftOut) addPart(place, style, to);
            --_depth;
        });
    }

    void addPart(const ArtFile::Place& place, const ElementStyle& style, VectorPart& to) {
        const auto& [file, element] = place;
        const auto number = [&element = element](std::string_view name) { return numberIn(element.attribute(name)); };
        auto part = std::make_shared<VectorPart>();
        part->name = element.attribute("data-name");
        part->place = readTransform(style.own.transform);
        part->opacity = style.own.opacity;
        if (!style.own.movement.animation.empty()) part->motion = file.motion(style.own.movement);
        if (!style.own.clip.empty()) part->clip = file.outlineOf(file.findHere(style.own.clip));

        if (element.name() == "use") {
            // The shift comes first and the element's own transform second, so x="10" under a
            // doubling transform moves the drawing by 20.
            part->place = Matrix::translation(number("x"), number("y")).then(part->place);
            // The target may lie in another file. From there on its own file resolves the
            // references inside it.
            add(file.find(element.attribute(element.hasAttribute("href") ? "href" : "xlink:href")), style, *part);
        } else if (element.name() == "g" || element.name() == "a") {
            addContent(place, style, *part);
        } else if (element.name() == "svg") { // A whole piece inside another one.
            part->place = Matrix::translation(number("x"), number("y")).then(part->place);
            Outline bounds;
            // The rectangle starts at 0, 0 because x and y are already in the part's place.
            bounds.addRectangle({0, 0, number("width"), number("height")});
            part->clip = std::make_shared<const Outline>(std::move(bounds));
            addContent(place, style, *part);
        } else {
            part->shape = shapeOf(place, style);
        }
        // A part with neither a shape nor inner parts is dropped, such as an empty group.
        if (part->shape || !part->parts.empty()) join(std::move(part), to);
    }

    // Groups that do nothing by themselves vanish.
    static void join(std::shared_ptr<VectorPart> part, VectorPart& to) {
        // A name alone is enough to keep a group.
        const bool isPlain = part->name.empty() && !part->shape && !part->clip && !part->motion && part->opacity == 1
            && part->place == Matrix {};
        // The inner parts move up in their order, so what is painted over what stays the same.
        if (isPlain)
            std::ranges::move(part->parts, std::back_inserter(to.parts));
        else
            to.parts.push_back(std::move(part));
    }

    // Returns null when the shape has nothing to draw.
    std::shared_ptr<const VectorShape> shapeOf(const ArtFile::Place& place, const ElementStyle& style) {
        auto shape = std::make_shared<VectorShape>();
        shape->outline =
            place.element.name() == "text" ? lettering(place.element, style) : place.file.outlineOf(place.element);
        // Paid before the paints are made below, since each of them may read a gradient.
        spend(POINT_WORK * shape->outline->points().size() + colorWork(style.fill) + colorWork(style.line));
        shape->line = style.stroke;
        // The paint gets the outline because a gradient can be measured in shares of the shape's
        // box.
        if (style.stroke.width > 0) shape->line.paint = style.lineOf(*shape->outline);
        // A contour never gets a fill, so without a line nothing of it is left.
        if (style.isContour && shape->line.paint.kind == Paint::Kind::None) return nullptr;
        if (!style.isContour) shape->fill = style.fillOf(*shape->outline);
        shape->evenOdd = style.evenOdd;
        shape->lineFirst = style.lineFirst;
        return shape;
    }

    // Words are drawn several times over each other: contour, edge, face.
    std::shared_ptr<const Outline> lettering(const XmlNode& text, const ElementStyle& style) {
        // Paid on each call, because even a hit in the cache has to compare this text.
        spend(style.anchor.size());
        // Colours are not in the key, which is what lets the layers share an outline. Any further
        // style value that writeLetters() comes to depend on must be added here. The key holds a
        // pointer and a view, so the element and the anchor's text must outlive the builder.
        auto& outline = _lettering[{&text, style.fontSize, style.letterSpacing, style.anchor}];
        if (!outline) {
            spend(attributeBytesWithChildren(text));
            // Five bytes of text cost 10000 units, paid only when the letters are first written.
            _piece.file.spend(LETTER_WORK * static_cast<double>(text.text().size()));
            outline = std::make_shared<const Outline>(writeLetters(text, style));
        }
        return outline;
    }

    // Only a reference, so the caller's place must live until build() returns.
    const ArtFile::Place& _piece;
    int _depth = 0;
    std::map<std::tuple<const XmlNode*, double, double, std::string_view>, std::shared_ptr<const Outline>> _lettering;
};

} // namespace

std::shared_ptr<const VectorPart> buildDrawing(const ArtFile::Place& piece) {
    return Builder(piece).build();
}
