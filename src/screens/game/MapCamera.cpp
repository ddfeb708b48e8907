/*
 * Turns presses, moves and pinches into the position and scale of the layer. A press sets the pan
 * anchor, later moves shift the layer towards the finger, and a pinch suspends the pan until it
 * ends. Positions set here go through moveTo(), which clamps by the current scale, so a new scale
 * has to be set before it is called.
 */
#include "screens/game/MapCamera.hpp"

#include "base/PlayArea.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr double ZOOM_EASE = 0.1; // For each update.
/// A finger that has panned further than this is not tapping.
constexpr double TAP_TOLERANCE = 10;

Point whole(Point point) {
    return {std::trunc(point.x), std::trunc(point.y)};
}

bool isInsideTheMap(Point point) {
    return point.x > 0 && point.x < PLAY_WIDTH && point.y > 0 && point.y < PLAY_HEIGHT;
}

} // namespace

void MapCamera::followFingers(Container& stage, std::function<void(bool)> gestureChanged) {
    _gestureChanged = std::move(gestureChanged);
    // A press on the dialog or on an overlay does not reach the parent, and so pans nothing.
    _listenings.on(*parent(), EventType::PRESS, [this](const PointerEvent& event) {
        _gestureChanged(false);
        _panned = {};
        beginPan(event.stagePoint);
    });
    _listenings.on(stage, EventType::MOVE, [this](const PointerEvent& event) { pan(event.stagePoint); });
    _listenings.on(stage, EventType::RELEASE, [this] {
        _panAnchor.reset();
        _pinch.reset();
    });
    _listenings.on(*this, EventType::PINCH, [this](const PinchEvent& event) { pinch(event); });
}

void MapCamera::update() {
    if ((_areControlsActive && !_isZoomingOut) || scaleX() <= 1) return;
    setScale(std::max(scaleX() - ZOOM_EASE, 1.));
    // The allowed range shrinks with the scale, so the old position must be clamped again, or a
    // gap could open at the right or the bottom.
    moveTo({x(), y()});
}

bool MapCamera::isHitAt(Point place) const {
    return Rect {0, 0, PLAY_WIDTH, PLAY_HEIGHT}.contains(place);
}

void MapCamera::beginPan(Point stagePoint) {
    if (_areControlsActive) _panAnchor = whole(toLocal(stagePoint));
}

void MapCamera::pan(Point stagePoint) {
    if (!_panAnchor || _pinch || scaleX() <= 1) return;
    const Point finger = toLocal(stagePoint);
    // The fraction cut off here is not lost, because the next move measures from the same anchor
    // again.
    const Point shift = whole({finger.x - _panAnchor->x, finger.y - _panAnchor->y});
    moveTo({x() + shift.x, y() + shift.y});

    _panned = {_panned.x + shift.x, _panned.y + shift.y};
    // The sum is in units of the map, and the scale turns it into screen distance: 6 units at a
    // zoom of 2 count as 12, which is over the tolerance.
    if (std::max(std::abs(_panned.x), std::abs(_panned.y)) * scaleX() > TAP_TOLERANCE) _gestureChanged(true);
}

void MapCamera::pinch(const PinchEvent& event) {
    if (!_areControlsActive) return;
    _isZoomingOut = false;
    if (event.phase == PinchEvent::Phase::End) {
        _pinch.reset();
        beginPan(event.stagePoint);
        return;
    }
    if (event.phase == PinchEvent::Phase::Begin)
        _pinch = {.onMap = whole(toLocal(event.stagePoint)), .onScreen = whole(parent()->toLocal(event.stagePoint))};
    if (!_pinch || !isInsideTheMap(_pinch->onMap)) return;

    const double zoom = std::clamp(scaleX() * event.factor, 1., MAX_ZOOM);
    setScale(zoom);
    // Solves screen = position + map * zoom for the position. A held point at 100 that is to stay
    // at 150 gives 150 - 100 * 2 = -50 at a zoom of 2.
    moveTo({_pinch->onScreen.x - _pinch->onMap.x * zoom, _pinch->onScreen.y - _pinch->onMap.y * zoom});
    if (event.factor != 1) _gestureChanged(true);
}

void MapCamera::moveTo(Point place) {
    const auto clamped = [this](double value, double size) {
        // For a size of 100 at a scale of 1.5 the range is -50 to 0. The scale must not fall below
        // 1, or the lower limit would pass the upper one, which std::clamp does not allow.
        return std::clamp(value, size - std::trunc(size * scaleX()), 0.);
    };
    setPosition(clamped(place.x, PLAY_WIDTH), clamped(place.y, PLAY_HEIGHT));
}
