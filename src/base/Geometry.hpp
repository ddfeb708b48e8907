#pragma once

/// Lengths are layout units (the screen has 640 by 480 of them) unless a name says pixels.
struct Point {
    double x = 0, y = 0;
    bool operator==(const Point&) const = default;
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;

    double right() const { return x + width; }
    double bottom() const { return y + height; }
    bool isEmpty() const { return width <= 0 || height <= 0; }
    /// The left and top edges are inside the rectangle; the right and bottom ones are not.
    bool contains(Point point) const;
    /// The smallest rectangle around both. An empty rectangle is ignored.
    Rect united(const Rect& other) const;
    Rect intersected(const Rect& other) const;
    bool operator==(const Rect&) const = default;
};

/// Maps a point (x, y) to (a x + c y + tx, b x + d y + ty).
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    static Matrix translation(double x, double y) { return {1, 0, 0, 1, x, y}; }
    static Matrix scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }
    /// Turns clockwise, because y points down.
    static Matrix rotation(double degrees);

    Point apply(Point point) const;
    /// The smallest axis-aligned rectangle around the transformed area.
    Rect boxOf(const Rect& area) const;
    /// Applies this matrix first and `next` after it, as in `child.then(parent)`.
    Matrix then(const Matrix& next) const;
    bool isInvertible() const;
    /// When there is no inverse, returns a matrix that maps everything to (0, 0).
    Matrix inverted() const;
    bool operator==(const Matrix&) const = default;
};
