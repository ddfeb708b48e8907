#pragma once

#include "base/Geometry.hpp"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Lines and curves, traced once and then shared by everything that paints them.
class Outline {
public:
    void moveTo(double x, double y);
    void lineTo(double x, double y);
    void curveTo(double x1, double y1, double x2, double y2, double x, double y); // Two control points, then the end.
    void close();                                                                 // Back to where this part began.
    void addRectangle(
        const Rect& area, double cornerWidth = 0, double cornerHeight = 0); // Sizes of a corner's ellipse.
    void addEllipse(const Rect& area);
    void add(const Outline& other, const Matrix& place = {});

    bool isEmpty() const { return _verbs.empty(); }
    Point end() const { return _points.empty() ? Point {} : _points.back(); }
    Rect boundsIn(const Matrix& place) const; // Of the moved curves themselves, not of their control points.
    Rect bounds() const { return boundsIn({}); }

    enum class Verb : std::uint8_t { Move, Line, Curve, Close }; // Taking 1, 1, 3 and 0 points.
    const std::vector<Verb>& verbs() const { return _verbs; }
    const std::vector<Point>& points() const { return _points; }

private:
    std::vector<Verb> _verbs;
    std::vector<Point> _points;
};

struct ColorStop {
    double at; // 0 to 1.
    std::uint32_t rgb;
    double alpha = 1;
};

/// What fills a shape or colours its line: nothing, a colour or a gradient.
struct Paint {
    enum class Kind { None, Flat, Linear, Radial };

    Kind kind = Kind::None;
    std::vector<ColorStop> stops; // One for a flat colour.
    Point from, to;               // Linear: where 0 and 1 lie. Radial: the focus (0) and the middle of the circle (1).
    double radius = 0;
    Matrix place; // From the gradient's own space to the shape's.

    static Paint flat(std::uint32_t rgb, double alpha = 1);
    static Paint down(const Rect& box, std::vector<ColorStop> stops);    // From the top of the box to its bottom.
    static Paint outward(const Rect& box, std::vector<ColorStop> stops); // From the middle to the ellipse in the box.
};

struct Stroke {
    enum class Join { Miter, Round, Bevel };
    enum class Cap { Butt, Round, Square };

    Paint paint;
    double width = 1;
    Join join = Join::Miter;
    Cap cap = Cap::Butt;
    std::vector<double> dashes;
};

struct VectorShape {
    std::shared_ptr<const Outline> outline;
    Paint fill;
    Stroke line;
    bool evenOdd = false;
    bool lineFirst = false; // The fill covers the inner half of the line.
};

/// Where a moving part stands in one frame, on top of its own place.
struct Pose {
    double x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1;
    std::optional<double> opacity;           // None: the part keeps its own.
    bool looksLike(const Pose& other) const; // No eye can tell them apart.
};

/// The poses of a movement, frame by frame; it repeats.
struct Motion {
    std::vector<Pose> poses; // At least one.
    Point origin;            // What it turns and scales about.
    int phase = 0;           // In frame 1 it shows the pose at this index.

    const Pose& at(int frame) const { return poses[static_cast<std::size_t>(frame - 1 + phase) % poses.size()]; }
};

/// A drawing: a shape, or parts from back to front. Read-only once it is shared, so that any thread may paint it.
struct VectorPart {
    std::string name; // By which the game finds it, or nothing.
    Matrix place;
    double opacity = 1;                   // Of the part as a whole: what overlaps inside does not show through.
    std::shared_ptr<const Motion> motion; // None: it stands still.
    std::shared_ptr<const Outline> clip;
    std::shared_ptr<const VectorShape> shape;
    std::vector<std::shared_ptr<const VectorPart>> parts;

    Matrix placeAt(int frame) const;
    double opacityAt(int frame) const;
    Rect boundsAt(int frame) const; // Of its content with its lines, before its own place; without hidden parts.
    Rect touchedAt(int frame, const Matrix& above) const; // Where paint may fall when it is painted as a whole there.
    bool looksSame(int frame, int otherFrame) const;      // All poses that can be seen are the same.
};

/// The letters of the fonts that the game carries, as outlines whose origin lies on the base line.
struct Letters {
    /// Words as one outline, and how far they reach. Widths do not depend on the size: no hinting, no kerning.
    static Outline outline(std::string_view utf8, std::string_view font, bool bold, double size);
    static double advance(std::string_view utf8, std::string_view font, bool bold, double size);
};
