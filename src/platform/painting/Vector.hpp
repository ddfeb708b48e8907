#pragma once

#include "base/Geometry.hpp"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// A path of lines and curves.
class Outline {
public:
    void moveTo(double x, double y);
    void lineTo(double x, double y);
    /// Adds a cubic Bézier curve with two control points and its end.
    void curveTo(double x1, double y1, double x2, double y2, double x, double y);
    /// Draws a line back to the last moveTo().
    void close();
    /// The corner sizes are the diameters of the corners' ellipse.
    void addRectangle(const Rect& area, double cornerWidth = 0, double cornerHeight = 0);
    void addEllipse(const Rect& area);
    void add(const Outline& other, const Matrix& place = {});

    bool isEmpty() const { return _verbs.empty(); }
    Point end() const { return _points.empty() ? Point {} : _points.back(); }
    /// The tight box around the transformed curves. Control points may lie outside it.
    Rect boundsIn(const Matrix& place) const;
    Rect bounds() const { return boundsIn({}); }

    /// The verbs use 1, 1, 3 and 0 points.
    enum class Verb : std::uint8_t { Move, Line, Curve, Close };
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
    std::vector<ColorStop> stops; // A flat colour has one stop.
    /// A linear gradient runs from `from` to `to`. A radial one has its focus at `from` and the centre of its circle at
    /// `to`.
    Point from, to;
    double radius = 0;
    /// Maps the gradient's coordinates to the shape's.
    Matrix place;

    static Paint flat(std::uint32_t rgb, double alpha = 1);
    /// A linear gradient from the top of the box to its bottom.
    static Paint down(const Rect& box, std::vector<ColorStop> stops);
    /// A radial gradient from the centre of the box to the ellipse that fills it.
    static Paint outward(const Rect& box, std::vector<ColorStop> stops);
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
    /// The stroke is painted first, so that the fill covers its inner half.
    bool lineFirst = false;
};

/// The transform of a moving part in one frame. It is applied in addition to the part's own.
struct Pose {
    double x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1;
    /// Without a value, the part keeps its own opacity.
    std::optional<double> opacity;
    /// Whether the two differ by less than anybody can see.
    bool looksLike(const Pose& other) const;
};

/// The poses of a looping animation, one for each frame.
struct Motion {
    std::vector<Pose> poses; // Never empty.
    Point origin;            // The centre of rotation and scaling.
    int phase = 0;           // The index of the pose in frame 1.

    const Pose& at(int frame) const { return poses[static_cast<std::size_t>(frame - 1 + phase) % poses.size()]; }
};

/// A drawing: a shape, or parts from back to front. Read-only once it is shared, so that any thread may paint it.
struct VectorPart {
    /// The name by which the game finds the part. It may be empty.
    std::string name;
    Matrix place;
    /// Applies to the part as a whole, so its overlapping children do not show through each other.
    double opacity = 1;
    std::shared_ptr<const Motion> motion; // Null for a part that does not move.
    std::shared_ptr<const Outline> clip;
    std::shared_ptr<const VectorShape> shape;
    std::vector<std::shared_ptr<const VectorPart>> parts;

    Matrix placeAt(int frame) const;
    double opacityAt(int frame) const;
    /// The box around the visible content and its strokes, before the part's own transform.
    Rect boundsAt(int frame) const;
    /// A box that contains everything the part may paint. `above` is the transform of its parent.
    Rect touchedAt(int frame, const Matrix& above) const;
    /// Whether all visible poses are the same in both frames.
    bool looksSame(int frame, int otherFrame) const;
};

/// Gives the letters of the game's fonts as outlines, with the origin on the baseline. There is no hinting or kerning,
/// so widths are proportional to the size.
struct Letters {
    static Outline outline(std::string_view utf8, std::string_view font, bool bold, double size);
    /// The width of the text.
    static double advance(std::string_view utf8, std::string_view font, bool bold, double size);
};
