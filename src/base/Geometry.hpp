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
    bool contains(Point point) const;     // The left and top edges belong to it, the right and bottom ones do not.
    Rect united(const Rect& other) const; // An empty one adds nothing.
    Rect intersected(const Rect& other) const;
    bool operator==(const Rect&) const = default;
};

/// Takes a point (x, y) to (a x + c y + tx, b x + d y + ty).
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    static Matrix translation(double x, double y) { return {1, 0, 0, 1, x, y}; }
    static Matrix scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }
    static Matrix rotation(double degrees); // Clockwise, as y points down.

    Point apply(Point point) const;
    Rect boxOf(const Rect& area) const;    // The smallest upright rectangle around the moved area.
    Matrix then(const Matrix& next) const; // First this one, then the next: child.then(parent).
    bool isInvertible() const;
    Matrix inverted() const; // Of a matrix without an inverse: one that takes everything to (0, 0).
    bool operator==(const Matrix&) const = default;
};
