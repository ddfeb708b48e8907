/*
 * Computes rectangles and affine matrices as plain values: the functions return new results and
 * change nothing. Rectangles are stored as a corner and a size, so the set operations compute
 * edges first and subtract afterwards. boxOf() sends corners through apply(), and inverted()
 * relies on isInvertible() before it divides.
 */
#include "base/Geometry.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>

bool Rect::contains(Point point) const {
    return point.x >= x && point.y >= y && point.x < right() && point.y < bottom();
}

Rect Rect::united(const Rect& other) const {
    if (isEmpty()) return other;
    if (other.isEmpty()) return *this;
    const double left = std::min(x, other.x);
    const double top = std::min(y, other.y);
    return {left, top, std::max(right(), other.right()) - left, std::max(bottom(), other.bottom()) - top};
}

Rect Rect::intersected(const Rect& other) const {
    const double left = std::max(x, other.x);
    const double top = std::max(y, other.y);
    // Without the lower bound of 0, rectangles that lie apart would give a negative size.
    return {
        left, top, std::max(0., std::min(right(), other.right()) - left),
        std::max(0., std::min(bottom(), other.bottom()) - top)};
}

Matrix Matrix::rotation(double degrees) {
    // Quarter turns are exact, so that what was upright stays on whole pixels.
    const double quarters = degrees / 90;
    if (quarters == std::floor(quarters)) {
        // The remainder of a negative number is negative, hence the added 4: -90 degrees is -1
        // quarter, which becomes 3, so the sine is -1 and the cosine 0.
        const int turn = static_cast<int>(std::fmod(std::fmod(quarters, 4) + 4, 4));
        constexpr double SINES[] = {0, 1, 0, -1};
        const double sine = SINES[turn];
        const double cosine = SINES[(turn + 1) % 4];
        return {cosine, sine, -sine, cosine, 0, 0};
    }
    const double radians = degrees * std::numbers::pi / 180;
    const double sine = std::sin(radians);
    const double cosine = std::cos(radians);
    return {cosine, sine, -sine, cosine, 0, 0};
}

Point Matrix::apply(Point point) const {
    return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty};
}

// After a turn other corners lie outermost, so all four are mapped. Turning a 4 by 2 area at (0,
// 0) by 90 degrees gives a 2 by 4 box at (-2, 0).
Rect Matrix::boxOf(const Rect& area) const {
    const Point corners[] = {
        apply({area.x, area.y}), apply({area.right(), area.y}), apply({area.x, area.bottom()}),
        apply({area.right(), area.bottom()})};
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return {left, top, right - left, bottom - top};
}

Matrix Matrix::then(const Matrix& next) const {
    return {
        next.a * a + next.c * b,
        next.b * a + next.d * b,
        next.a * c + next.c * d,
        next.b * c + next.d * d,
        next.a * tx + next.c * ty + next.tx,
        next.b * tx + next.d * ty + next.ty};
}

bool Matrix::isInvertible() const {
    // This refuses zero, NaN, infinity and also subnormal determinants, by which a division could
    // overflow.
    return std::isnormal(a * d - b * c);
}

Matrix Matrix::inverted() const {
    if (!isInvertible()) return {0, 0, 0, 0, 0, 0};
    const double determinant = a * d - b * c;
    return {
        d / determinant,
        -b / determinant,
        -c / determinant,
        a / determinant,
        (c * ty - d * tx) / determinant,
        (b * tx - a * ty) / determinant};
}
