/*
 * Holds the placement, alpha and visibility of a display object and converts between its units and
 * the stage's. The scale and rotation setters only mark `_matrix` as stale, and matrix() rebuilds
 * it when it is next read. setMatrix() goes the other way and splits a matrix into scales,
 * rotation and shear. Setters that affect the stage raise one counter, and they return early for
 * an equal value so that it stays the same.
 */
#include "platform/display/Container.hpp"
#include "platform/display/Stage.hpp"

#include <cmath>
#include <numbers>

namespace {

// One count for all objects together, so it tells that something has changed but not what.
std::uint64_t changeCount = 1;

double inDegrees(double radians) {
    return radians * 180 / std::numbers::pi;
}

} // namespace

DisplayObject::~DisplayObject() = default;

std::uint64_t DisplayObject::changes() {
    return changeCount;
}

void DisplayObject::setPointerMode(PointerMode mode) {
    if (mode == _pointerMode) return;
    _pointerMode = mode;
    noteChange(); // A resting pointer may be over something else now.
}

void DisplayObject::noteChange() {
    ++changeCount;
}

void DisplayObject::setX(double x) {
    setPosition(x, _y);
}

void DisplayObject::setY(double y) {
    setPosition(_x, y);
}

void DisplayObject::setPosition(double x, double y) {
    if (x == _x && y == _y) return;
    // The position needs no rebuild. If the matrix is stale for another reason, matrix() takes the
    // same `_x` and `_y` later.
    _x = _matrix.tx = x;
    _y = _matrix.ty = y;
    noteChange();
}

void DisplayObject::setScaleX(double scale) {
    if (scale == _scaleX) return;
    _scaleX = scale;
    _matrixStale = true;
    noteChange();
}

void DisplayObject::setScaleY(double scale) {
    if (scale == _scaleY) return;
    _scaleY = scale;
    _matrixStale = true;
    noteChange();
}

void DisplayObject::setScale(double scale) {
    setScaleX(scale);
    setScaleY(scale);
}

void DisplayObject::setRotation(double degrees) {
    if (degrees == _rotation) return;
    _rotation = degrees;
    _matrixStale = true;
    noteChange();
}

const Matrix& DisplayObject::matrix() const {
    if (_matrixStale) {
        const Matrix across = Matrix::rotation(_rotation);
        const Matrix down = _skew == 0 ? across : Matrix::rotation(_rotation + _skew);
        // The x axis fills a and b, the y axis c and d, each with its own scale. A scaleX of 2 at
        // 90 degrees gives a = 0 and b = 2, apart from rounding.
        _matrix = {_scaleX * across.a, _scaleX * across.b, _scaleY * down.c, _scaleY * down.d, _x, _y};
        _matrixStale = false;
    }
    return _matrix;
}

void DisplayObject::setMatrix(const Matrix& matrix) {
    // The comparison calls matrix(), which also clears `_matrixStale`. Otherwise a later rebuild
    // could overwrite the matrix stored below.
    if (matrix == this->matrix()) return;
    _matrix = matrix;
    _x = matrix.tx;
    _y = matrix.ty;
    _scaleX = std::hypot(matrix.a, matrix.b);
    _scaleY = std::hypot(matrix.c, matrix.d);
    _rotation = inDegrees(std::atan2(matrix.b, matrix.a));
    // A y axis of length 0 has no direction, so it gets no shear. The remainder brings the
    // difference of the angles into -180 to 180.
    _skew = _scaleY == 0 ? 0 : std::remainder(inDegrees(std::atan2(-matrix.c, matrix.d)) - _rotation, 360);
    // The lengths above are never negative, so mirroring first appears as a shear near 180. For a
    // = -1 and d = 1 the rotation is 180 and the shear -180; this makes them scaleY = -1 and shear
    // 0. The mirrored x axis thus reads back as a half turn with a negative scaleY.
    if (std::abs(_skew) > 90) { // Mirrored: the turn that remains is the smaller one.
        _scaleY = -_scaleY;
        _skew -= std::copysign(180, _skew);
    }
    if (std::abs(_skew) < 1e-9) _skew = 0;
    noteChange();
}

void DisplayObject::setAlpha(double alpha) {
    if (alpha == _alpha) return;
    _alpha = alpha;
    noteChange();
}

void DisplayObject::setVisible(bool visible) {
    if (visible == _visible) return;
    _visible = visible;
    noteChange();
}

void DisplayObject::setFilter(Filter filter) {
    // Filters do not show on the stage, so there is no change to note.
    _filter = std::move(filter);
}

double DisplayObject::width() const {
    return matrix().boxOf(ownBounds()).width;
}

double DisplayObject::height() const {
    return matrix().boxOf(ownBounds()).height;
}

// The size along one axis of the parent is |along| scale * side + |across| otherSide. The scale keeps its sign even at
// 0, so that a bar that has gone to nothing comes back as it was.
static double fittingScale(double size, double scale, double along, double side, double across, double otherSide) {
    // With size 100, side 50, along 1 and across 0 the result is 2, or -2 if the old scale was
    // negative. When the other side alone is larger than the size, the scale becomes 0 instead of
    // turning negative.
    return std::copysign(std::max(0., size - std::abs(across) * otherSide) / (std::abs(along) * side), scale);
}

void DisplayObject::setWidth(double width) {
    const Rect box = ownBounds();
    const Matrix across = Matrix::rotation(_rotation);
    const Matrix down = Matrix::rotation(_rotation + _skew);
    // A cosine that should be 0 may come out as a tiny number, and dividing by it would give a
    // huge scale.
    if (std::abs(across.a) > 1e-9) {
        if (box.width > 0) setScaleX(fittingScale(width, _scaleX, across.a, box.width, _scaleY * down.c, box.height));
    } else if (box.height > 0) { // It lies on its side, so its own height makes the width.
        setScaleY(fittingScale(width, _scaleY, down.c, box.height, 0, 0));
    }
}

// Works like setWidth() with the axes exchanged. A box of 100 by 20 that is turned by 90 degrees
// gets a scaleX of 0.5 for a height of 50.
void DisplayObject::setHeight(double height) {
    const Rect box = ownBounds();
    const Matrix across = Matrix::rotation(_rotation);
    const Matrix down = Matrix::rotation(_rotation + _skew);
    if (std::abs(down.d) > 1e-9) {
        if (box.height > 0) setScaleY(fittingScale(height, _scaleY, down.d, box.height, _scaleX * across.b, box.width));
    } else if (box.width > 0) {
        setScaleX(fittingScale(height, _scaleX, across.b, box.width, 0, 0));
    }
}

void DisplayObject::removeFromParent() {
    // The parent may hold the last reference, so the object may be gone when this returns.
    if (_parent) _parent->removeChild(*this);
}

bool DisplayObject::isOnStage() const {
    const DisplayObject* top = this;
    while (top->_parent) top = top->_parent;
    return dynamic_cast<const Stage*>(top) != nullptr;
}

Matrix DisplayObject::matrixToStage() const {
    Matrix place = matrix();
    // The order matters: the object's own matrix comes first, then that of each parent outwards,
    // the topmost included.
    for (const DisplayObject* above = _parent; above; above = above->_parent) place = place.then(above->matrix());
    return place;
}

Point DisplayObject::toLocal(Point stagePoint) const {
    return matrixToStage().inverted().apply(stagePoint);
}

Point DisplayObject::toStage(Point localPoint) const {
    return matrixToStage().apply(localPoint);
}

EventSource* DisplayObject::bubbleParent() const {
    return _parent;
}
