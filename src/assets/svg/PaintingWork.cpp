#include "assets/svg/PaintingWork.hpp"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace {

// Prices, in the units of ArtFile::spend(). They are what the slowest drawings take at 2.5 pixels a unit: lines that
// cross each other many times in each row of pixels. Areas are in square units.
constexpr double PIECE = 10'000;
constexpr double KEPT_AREA = 4;
constexpr double FLAT_AREA = 0.2;
constexpr double GRADIENT_AREA = 1.5;
constexpr double PART = 10;
constexpr double POINT = 10;
/// The price of an edge, for each unit of its length.
constexpr double EDGE_LENGTH = 10;
/// The price of two lines below a clip that may cross each other.
constexpr double CROSSING = 25;
/// The price of finding out whether two lines may cross.
constexpr double PAIR = 0.05;
// A layer costs something to begin, for its area, and for each point that decides how large it is.
constexpr double LAYER = 250;
constexpr double LAYER_AREA = 1;
constexpr double LAYER_POINT = 1;

double areaOf(const Rect& box) {
    return box.isEmpty() ? 0 : box.width * box.height;
}

bool isSeen(const Paint& paint) {
    return paint.kind != Paint::Kind::None;
}

double countPoints(const Outline& outline) {
    return static_cast<double>(outline.points().size());
}

/// No curve is longer than the way through its control points.
double lengthOf(const Outline& outline, const Matrix& place) {
    double length = 0;
    Point from;
    for (const Point& point : outline.points()) {
        const Point to = place.apply(point);
        if (&point != outline.points().data()) length += std::hypot(to.x - from.x, to.y - from.y);
        from = to;
    }
    return length;
}

/// The points of the outline, and the dashes that fit along it.
double countCorners(const VectorShape& shape) {
    const std::vector<double>& dashes = shape.line.dashes;
    const double points = countPoints(*shape.outline);
    if (dashes.empty() || !isSeen(shape.line.paint)) return points;
    const double period = std::accumulate(dashes.begin(), dashes.end(), 0.);
    return points + lengthOf(*shape.outline, {}) / period * static_cast<double>(dashes.size());
}

/// The width of the shape's line as it is painted.
double widthOf(const VectorShape& shape, const Matrix& place) {
    if (!isSeen(shape.line.paint)) return 0;
    return shape.line.width * std::max(std::hypot(place.a, place.b), std::hypot(place.c, place.d));
}

/// The length of all edges that painting the shape has to follow.
double edgesOf(const VectorShape& shape, const Matrix& place, double corners) {
    const double length = lengthOf(*shape.outline, place);
    const double fill = isSeen(shape.fill) ? length : 0;
    if (!isSeen(shape.line.paint)) return fill;
    return fill + 2 * length + 4 * widthOf(shape, place) * corners; // Each corner can be a whole circle.
}

/// The box around a line or a curve.
struct Box {
    double left, top, right, bottom;

    bool touches(const Box& other) const {
        return left <= other.right && other.left <= right && top <= other.bottom && other.top <= bottom;
    }
};
using Boxes = std::vector<Box>;

/// Adds the boxes of all lines and curves, which are so wide.
void addBoxes(Boxes& to, const Outline& outline, const Matrix& place, double width) {
    const Point* next = outline.points().data();
    Point from;
    for (const Outline::Verb verb : outline.verbs()) {
        if (verb == Outline::Verb::Close) continue;
        Box box {from.x, from.y, from.x, from.y};
        for (int points = verb == Outline::Verb::Curve ? 3 : 1; points > 0; --points) {
            from = place.apply(*next++);
            box = {
                std::min(box.left, from.x), std::min(box.top, from.y), std::max(box.right, from.x),
                std::max(box.bottom, from.y)};
        }
        const double edge = width / 2;
        if (verb != Outline::Verb::Move)
            to.push_back({box.left - edge, box.top - edge, box.right + edge, box.bottom + edge});
    }
}

/// The lines of all clips around a part.
struct Clips {
    Boxes boxes;
    /// How many of them may cross each other.
    double crossings = 0;
};

/// What a part holds, itself included.
struct Content {
    int names = 0;
    double points = 0;
};

/// One frame of a piece.
struct Painting {
    Content spendOn(const VectorPart& part, const Matrix& above, const Clips& clipsAbove) const {
        file.spend(PART);
        const double opacity = part.opacityAt(frame);
        if (opacity <= 0) return {};
        const Matrix place = part.placeAt(frame).then(above);
        Clips ownClips;
        if (part.clip) ownClips = clipped(clipsAbove, *part.clip, place, 0);
        const Clips& clips = part.clip ? ownClips : clipsAbove;
        if (part.shape) spendOnShape(*part.shape, place, areaOf(part.touchedAt(frame, above).intersected(area)), clips);

        Content content;
        if (part.shape) content.points = countPoints(*part.shape->outline);
        for (const auto& inner : part.parts) {
            const Content held = spendOn(*inner, place, clips);
            content.names += held.names;
            content.points += held.points;
        }
        // What is translucent and may overlap itself is painted on a layer.
        const bool isFilledAndLined = part.shape && isSeen(part.shape->fill) && isSeen(part.shape->line.paint);
        if (opacity < 1 && (isFilledAndLined || !part.parts.empty())) spendOnLayer(part, above, content);
        if (!part.name.empty()) ++content.names;
        return content;
    }

    void spendOnLayer(const VectorPart& part, const Matrix& above, const Content& content) const {
        file.spend(LAYER_POINT * content.points);
        const double covered = areaOf(part.touchedAt(frame, above).intersected(area));
        // Parts with names cut the layer into several ones, and are layers themselves.
        file.spend((LAYER + LAYER_AREA * covered) * (1 + 2 * content.names));
    }

    /// Adds lines to those of the clips, and spends what it takes to find out which of them may cross.
    Clips clipped(Clips clips, const Outline& outline, const Matrix& place, double width) const {
        const auto first = std::ssize(clips.boxes);
        addBoxes(clips.boxes, outline, place, width);
        const auto all = static_cast<double>(clips.boxes.size());
        file.spend(POINT * all + PAIR * all * (all - static_cast<double>(first)));
        for (auto box = clips.boxes.begin() + first; box != clips.boxes.end(); ++box) {
            const auto touches = [&](const Box& other) { return box->touches(other); };
            clips.crossings += static_cast<double>(std::count_if(clips.boxes.begin(), box, touches));
        }
        return clips;
    }

    void spendOnShape(const VectorShape& shape, const Matrix& place, double covered, const Clips& clips) const {
        const double corners = countCorners(shape);
        file.spend(POINT * corners + EDGE_LENGTH * edgesOf(shape, place, corners));
        if (!clips.boxes.empty()) {
            // A painted line has two edges, and each of its dashes as well.
            const double edges = isSeen(shape.line.paint) ? 2 * corners / std::max(countPoints(*shape.outline), 1.) : 1;
            const Clips all = clipped(clips, *shape.outline, place, widthOf(shape, place));
            file.spend(CROSSING * all.crossings * edges * edges);
        }
        for (const Paint* const paint : {&shape.fill, &shape.line.paint}) {
            if (!isSeen(*paint)) continue;
            const double price = paint->kind == Paint::Kind::Flat ? FLAT_AREA : GRADIENT_AREA;
            file.spend(POINT * static_cast<double>(paint->stops.size()) + price * covered);
        }
    }

    ArtFile& file;
    Rect area;
    int frame;
};

} // namespace

void spendOnPainting(ArtFile& file, const ClipDefinition& piece) {
    file.spend(PIECE);
    for (int frame = 1; frame <= piece.frameCount; ++frame) {
        if (piece.poseOf(frame) != frame) continue; // A held frame shares the picture before it.
        file.spend(KEPT_AREA * areaOf(piece.area()));
        Painting {file, piece.area(), frame}.spendOn(*piece.drawing, {}, {});
    }
}
