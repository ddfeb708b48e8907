/*
 * Stores paths as a list of verbs beside a list of points, and works out where drawings made of
 * them lie in a given frame. Points carry no marks of their own, so a reader must walk both lists
 * in step. Bounds begin with the tight box of an outline under a matrix, grow by the reach of its
 * line, and are united down the tree of parts.
 */
#include "platform/painting/Vector.hpp"

#include <algorithm>
#include <cmath>

void Outline::moveTo(double x, double y) {
    _verbs.push_back(Verb::Move);
    _points.push_back({x, y});
}

void Outline::lineTo(double x, double y) {
    _verbs.push_back(Verb::Line);
    _points.push_back({x, y});
}

void Outline::curveTo(double x1, double y1, double x2, double y2, double x, double y) {
    _verbs.push_back(Verb::Curve);
    _points.insert(_points.end(), {{x1, y1}, {x2, y2}, {x, y}});
}

void Outline::close() {
    _verbs.push_back(Verb::Close);
}

void Outline::addRectangle(const Rect& area, double cornerWidth, double cornerHeight) {
    // std::clamp needs a lower bound no higher than the upper, so the area must not have a
    // negative size. Larger corners shrink to fit: a corner width of 300 on a width of 100 gives a
    // radius of 50.
    const double rx = std::clamp(cornerWidth, 0., area.width) / 2;
    const double ry = std::clamp(cornerHeight, 0., area.height) / 2;
    const double left = area.x;
    const double top = area.y;
    const double right = area.right();
    const double bottom = area.bottom();
    if (rx <= 0 || ry <= 0) {
        moveTo(left, top);
        lineTo(right, top);
        lineTo(right, bottom);
        lineTo(left, bottom);
        close();
        return;
    }
    // With this distance of the control points, a cubic curve approximates a quarter circle.
    constexpr double BEND = 0.5522847498;
    const double x = rx * (1 - BEND);
    const double y = ry * (1 - BEND);
    moveTo(left + rx, top);
    lineTo(right - rx, top);
    curveTo(right - x, top, right, top + y, right, top + ry);
    lineTo(right, bottom - ry);
    curveTo(right, bottom - y, right - x, bottom, right - rx, bottom);
    lineTo(left + rx, bottom);
    curveTo(left + x, bottom, left, bottom - y, left, bottom - ry);
    lineTo(left, top + ry);
    curveTo(left, top + y, left + x, top, left + rx, top);
    close();
}

void Outline::addEllipse(const Rect& area) {
    addRectangle(area, area.width, area.height);
}

// `other` must not be this outline, because the loop would read from a vector that it makes grow.
void Outline::add(const Outline& other, const Matrix& place) {
    _verbs.insert(_verbs.end(), other._verbs.begin(), other._verbs.end());
    for (const Point& point : other._points) _points.push_back(place.apply(point));
}

namespace {

// Starts inside out, so the first point sets all four sides. While right is less than left,
// nothing has been added.
struct Box {
    double left = HUGE_VAL, top = HUGE_VAL, right = -HUGE_VAL, bottom = -HUGE_VAL;
    void add(Point point) {
        left = std::min(left, point.x);
        right = std::max(right, point.x);
        top = std::min(top, point.y);
        bottom = std::max(bottom, point.y);
    }
};

// The curve's points where it turns back in x or y, besides its ends.
void addTurns(Box& box, Point p0, Point p1, Point p2, Point p3) {
    const auto at = [&](double t) {
        const double u = 1 - t;
        const double a = u * u * u;
        const double b = 3 * u * u * t;
        const double c = 3 * u * t * t;
        const double d = t * t * t;
        return Point {a * p0.x + b * p1.x + c * p2.x + d * p3.x, a * p0.y + b * p1.y + c * p2.y + d * p3.y};
    };
    const auto addTurn = [&](double t) {
        if (t > 0 && t < 1) box.add(at(t));
    };
    for (const auto axis : {&Point::x, &Point::y}) {
        const double v0 = p0.*axis;
        const double v1 = p1.*axis;
        const double v2 = p2.*axis;
        const double v3 = p3.*axis;
        // The derivative is 0 where a t² + b t + c = 0.
        const double a = 3 * (v1 - v2) + v3 - v0;
        // All three are a third of the true factors, which does not move the zeros. Values of 0,
        // 10, 10, 0 give a = 0, b = -20 and c = 10, so the curve turns at t = 0.5 and reaches 7.5,
        // not 10.
        const double b = 2 * (v0 - 2 * v1 + v2);
        const double c = v1 - v0;
        if (std::abs(a) < 1e-12) {
            if (b != 0) addTurn(-c / b);
        } else if (const double root = b * b - 4 * a * c; root >= 0) {
            addTurn((-b + std::sqrt(root)) / (2 * a));
            addTurn((-b - std::sqrt(root)) / (2 * a));
        }
    }
}

} // namespace

Rect Outline::boundsIn(const Matrix& place) const {
    Box box;
    const Point* next = _points.data();
    Point from;
    for (const Verb verb : _verbs) {
        if (verb == Verb::Close) continue;
        if (verb == Verb::Curve) {
            const Point first = place.apply(next[0]);
            const Point second = place.apply(next[1]);
            addTurns(box, from, first, second, place.apply(next[2]));
            next += 2;
        }
        from = place.apply(*next++);
        box.add(from);
    }
    return box.right < box.left ? Rect {} : Rect {box.left, box.top, box.right - box.left, box.bottom - box.top};
}

Paint Paint::flat(std::uint32_t rgb, double alpha) {
    return {.kind = Kind::Flat, .stops = {{0, rgb, alpha}}};
}

Paint Paint::down(const Rect& box, std::vector<ColorStop> stops) {
    return {.kind = Kind::Linear, .stops = std::move(stops), .from = {0, box.y}, .to = {0, box.bottom()}};
}

// The gradient is a unit circle around the origin, which the matrix stretches into the ellipse. In
// a box of 200 by 100 at (0, 0), its point (1, 0) lands on (200, 50).
Paint Paint::outward(const Rect& box, std::vector<ColorStop> stops) {
    const Matrix place {box.width / 2, 0, 0, box.height / 2, box.x + box.width / 2, box.y + box.height / 2};
    return {.kind = Kind::Radial, .stops = std::move(stops), .radius = 1, .place = place};
}

// The -1 stands for a missing opacity, so a pose without one is like another without one, but not
// like a pose with opacity 0.
bool Pose::looksLike(const Pose& other) const {
    const auto near = [](double one, double two) { return std::abs(one - two) < 1e-3; };
    return near(x, other.x) && near(y, other.y) && near(rotation, other.rotation) && near(scaleX, other.scaleX)
        && near(scaleY, other.scaleY) && near(opacity.value_or(-1), other.opacity.value_or(-1));
}

// Moves the origin to (0, 0), so that the part's own matrix, the scaling and the rotation work
// around it, and then back with the pose's shift. With origin (10, 10), no other transform and
// scaleX 2, the point (15, 10) becomes (5, 0), then (10, 0), then (20, 10).
Matrix VectorPart::placeAt(int frame) const {
    if (!motion) return place;
    const Pose& pose = motion->at(frame);
    return Matrix::translation(-motion->origin.x, -motion->origin.y)
        .then(place)
        .then(Matrix::scaling(pose.scaleX, pose.scaleY))
        .then(Matrix::rotation(pose.rotation))
        .then(Matrix::translation(motion->origin.x + pose.x, motion->origin.y + pose.y));
}

double VectorPart::opacityAt(int frame) const {
    return motion ? motion->at(frame).opacity.value_or(opacity) : opacity;
}

/// The box that the shape and its line touch. `spikes` is how far sharp corners and square ends of the line may stick
/// out, in halves of its width.
static Rect boxOf(const VectorShape& shape, const Matrix& place, double spikes) {
    const Rect box = shape.outline->boundsIn(place);
    const Stroke& line = shape.line;
    if (line.paint.kind == Paint::Kind::None) return box;
    const bool isSmooth = line.join != Stroke::Join::Miter && line.cap != Stroke::Cap::Square;
    const double reach = line.width / 2 * (isSmooth ? 1 : spikes);
    // A circle of radius `reach` extends this far once transformed, even if rotated or skewed.
    // With a line width of 4 and `spikes` 10 the reach is 20, and a scale of 3 makes it 60 on each
    // side.
    const double x = reach * std::hypot(place.a, place.c);
    const double y = reach * std::hypot(place.b, place.d);
    return {box.x - x, box.y - y, box.width + 2 * x, box.height + 2 * y};
}

// `place` already includes the part's own transform. Hidden inner parts are left out with all they
// contain, but the opacity of the first part is not looked at. Clips are ignored, so the box may
// be larger than what is seen.
static void cover(const VectorPart& part, int frame, const Matrix& place, double spikes, Rect& covered) {
    if (part.shape) covered = covered.united(boxOf(*part.shape, place, spikes));
    for (const auto& inner : part.parts)
        if (inner->opacityAt(frame) > 0) cover(*inner, frame, inner->placeAt(frame).then(place), spikes, covered);
}

// With `spikes` at 1, mitered tips may stick out of this box. touchedAt() allows for them.
Rect VectorPart::boundsAt(int frame) const {
    Rect covered;
    cover(*this, frame, {}, 1, covered);
    return covered;
}

Rect VectorPart::touchedAt(int frame, const Matrix& above) const {
    constexpr double MITER_LIMIT = 10; // The miter limit of cairo.
    Rect covered;
    cover(*this, frame, placeAt(frame).then(above), MITER_LIMIT, covered);
    return covered;
}

bool VectorPart::looksSame(int frame, int otherFrame) const {
    if (frame == otherFrame) return true;
    if (motion) {
        const Pose& pose = motion->at(frame);
        const Pose& other = motion->at(otherFrame);
        if (pose.opacity && other.opacity && *pose.opacity <= 0 && *other.opacity <= 0)
            return true; // Both hide it all.
        if (!pose.looksLike(other)) return false;
    }
    // A part that stays still may hold others that move, each with its own number of poses.
    return std::ranges::all_of(parts, [&](const auto& part) { return part->looksSame(frame, otherFrame); });
}
