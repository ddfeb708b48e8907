#include "platform/input/Pointers.hpp"

#include "base/ErrorTrap.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

// A swipe is at least this long, as a share of the play area's width.
constexpr double SWIPE_SHARE = 0.1;
constexpr double SWIPE_MILLISECONDS = 500; // Slower ones are drags.
// A finger that moves less than this share of the play area's width counts as resting.
constexpr double TREMBLE_SHARE = 0.02;
// The longest pause between the taps of a double tap. Desktops wait half a second, and a frame may come on top.
constexpr double DOUBLE_TAP_MILLISECONDS = 550;
// How far apart the taps of a double tap can be, as a share of the play area's width.
constexpr double DOUBLE_TAP_SHARE = 0.04;
// The distance of two fingers is clamped to this, because it is used as a divisor.
constexpr double SMALLEST_PINCH = 1;

std::shared_ptr<DisplayObject> hit(const std::shared_ptr<DisplayObject>& object, Point placeInParent) {
    if (!object->visible() || object->pointerMode() == PointerMode::None) return nullptr;
    const Matrix& matrix = object->matrix();
    if (!matrix.isInvertible()) return nullptr;
    const Point place = matrix.inverted().apply(placeInParent);
    const auto* container = dynamic_cast<const Container*>(object.get());
    for (int i = container ? container->childCount() : 0; i-- > 0;)
        if (auto found = hit(container->childAt(i), place))
            return object->pointerMode() == PointerMode::Normal ? found : object;
    return object->isHitAt(place) ? object : nullptr;
}

std::shared_ptr<DisplayObject> shared(DisplayObject& object) {
    return std::static_pointer_cast<DisplayObject>(object.weak_from_this().lock());
}

std::shared_ptr<DisplayObject> clickTargetOf(const std::shared_ptr<DisplayObject>& object) {
    if (dynamic_cast<Container*>(object.get()) || !object->parent()) return object;
    return shared(*object->parent());
}

/// The object and all its parents, outwards.
std::vector<std::shared_ptr<DisplayObject>> withParents(std::shared_ptr<DisplayObject> object) {
    std::vector<std::shared_ptr<DisplayObject>> chain;
    for (; object; object = object->parent() ? shared(*object->parent()) : nullptr) chain.push_back(object);
    return chain;
}

double distance(Point a, Point b) {
    return std::hypot(a.x - b.x, a.y - b.y);
}

Point between(Point a, Point b) {
    return {(a.x + b.x) / 2, (a.y + b.y) / 2};
}

} // namespace

void Pointers::press(Contact contact, Point place) {
    if (_press) {
        if (contact != MOUSE && _press->contact != MOUSE && contact != _press->contact && !_pinch)
            beginPinch(contact, place);
        return; // More fingers than two mean nothing.
    }
    _present = true;
    moveTo(place, contact != MOUSE);
    const auto object = objectAt(place);
    _press = std::make_unique<Press>(
        Press {contact, place, _clock.runTime(), object, clickTargetOf(object), ignoresTap(place)});
    dispatch(*object, EventType::PRESS);
}

void Pointers::move(Contact contact, Point place) {
    if (_pinch && contact == _pinch->second) {
        _pinch->place = place;
        continuePinch();
        return;
    }
    if (_press ? contact != _press->contact : contact != MOUSE) return;
    _present = true;
    moveTo(place, contact != MOUSE);
    if (_pinch) continuePinch();
    if (_press && !_pinch) findSwipe(place);
}

void Pointers::release(Contact contact, Point place) {
    if (_pinch && (contact == _pinch->second || (_press && contact == _press->contact))) endPinch();
    if (!_press || contact != _press->contact) return;
    moveTo(place, contact != MOUSE);
    // The click's target is chosen before RELEASE is sent, so an object that a listener adds is not clicked.
    const auto object = objectAt(place);
    const auto clicked = clickTargetOf(object);
    const auto press = std::move(_press);
    const bool isTap = press->isTap && clicked == press->clickTarget.lock();
    if (isTap && press->isIgnored) {
        dispatch(*object, EventType::RELEASE, Bubbles::No); // A pressed button comes up again.
        dispatch(_stage, EventType::RELEASE);
    } else {
        if (isTap) noteTap(place, clicked);
        dispatch(*object, EventType::RELEASE);
        if (isTap && clicked->isOnStage()) dispatch(*clicked, EventType::CLICK);
    }
    if (contact != MOUSE) leaveWindow();
}

void Pointers::leaveWindow() {
    if (_press) return; // A held button stays with us until it is released.
    _present = false;
    setHovered(nullptr);
}

void Pointers::cancel() {
    if (_pinch) endPinch();
    if (std::exchange(_press, nullptr)) {
        // What lies under the pointer would take the release for a tap. Whoever follows a drag listens to the stage.
        dispatch(_stage, EventType::RELEASE);
    }
    leaveWindow();
}

void Pointers::updateHover() {
    if (!_present || DisplayObject::changes() == _changesSeen) return;
    _changesSeen = DisplayObject::changes();
    setHovered(objectAt(_stage.pointer()));
}

std::shared_ptr<DisplayObject> Pointers::objectAt(Point place) const {
    for (int i = _stage.childCount() - 1; i >= 0; --i)
        if (auto found = hit(_stage.childAt(i), place)) return found;
    return shared(_stage);
}

void Pointers::moveTo(Point place, bool touch) {
    _touch = touch;
    const auto object = objectAt(place);
    if (!_press) _stage._pressPoint = place;
    if (_stage.pointer() != place) {
        _stage._pointer = place;
        dispatch(*object, EventType::MOVE);
    }
    setHovered(objectAt(place)); // The listeners of the move may have changed everything.
}

void Pointers::setHovered(std::shared_ptr<DisplayObject> object) {
    std::vector<std::shared_ptr<DisplayObject>> now = withParents(std::move(object));
    std::ranges::reverse(now);

    std::vector<std::shared_ptr<DisplayObject>> before;
    for (const auto& one : _inside)
        if (auto alive = one.lock()) before.push_back(std::move(alive));
    _inside.assign(now.begin(), now.end());
    const auto isButton = [](const auto& one) { return one->pointerMode() == PointerMode::Button; };
    _stage.setHandCursor(!_touch && std::ranges::any_of(now, isButton));

    const auto has = [](const auto& all, const auto& one) { return std::ranges::find(all, one) != all.end(); };
    for (auto one = before.rbegin(); one != before.rend(); ++one)
        if (!has(now, *one)) dispatch(**one, EventType::LEAVE, Bubbles::No);
    for (const auto& one : now)
        if (!has(before, one)) dispatch(*one, EventType::ENTER, Bubbles::No);
}

double Pointers::playWidth() const {
    return std::min(_stage.pixelWidth(), _stage.pixelHeight() * 4 / 3);
}

void Pointers::noteTap(Point place, const std::shared_ptr<DisplayObject>& clicked) {
    const auto hearers = withParents(clicked);
    _lastTap = {place, _clock.runTime(), {hearers.begin(), hearers.end()}};
}

bool Pointers::ignoresTap(Point place) const {
    if (!_lastTap || _clock.runTime() - _lastTap->time > DOUBLE_TAP_MILLISECONDS) return false;
    if (distance(place, _lastTap->place) > playWidth() * DOUBLE_TAP_SHARE) return false;
    const auto target = clickTargetOf(objectAt(place));
    const auto isTarget = [&](const auto& hearer) { return hearer.lock() == target; };
    if (target->takesEveryTap() || std::ranges::any_of(_lastTap->hearers, isTarget)) return false;
    // While the first object is still in its place, the tap is meant for the one beside it.
    return clickTargetOf(objectAt(_lastTap->place)) != _lastTap->hearers.front().lock();
}

void Pointers::findSwipe(Point place) {
    if (!_press->isTap || _clock.runTime() - _press->time > SWIPE_MILLISECONDS) return;
    const double x = place.x - _press->place.x;
    const double y = place.y - _press->place.y;
    if (std::max(std::abs(x), std::abs(y)) < playWidth() * SWIPE_SHARE) return;
    _press->isTap = false;
    SwipeEvent event(EventType::SWIPE);
    if (std::abs(x) > std::abs(y)) {
        event.offsetX = x > 0 ? 1 : -1;
    } else {
        event.offsetY = y > 0 ? 1 : -1;
    }
    const auto object = _press->object.lock();
    dispatch(object && object->isOnStage() ? *object : *objectAt(place), event);
}

void Pointers::beginPinch(Contact second, Point place) {
    const Point first = _stage.pointer();
    const auto object = objectAt(between(first, place));
    _pinch =
        std::make_unique<Pinch>(Pinch {second, place, place, std::max(distance(first, place), SMALLEST_PINCH), object});
    PinchEvent event(EventType::PINCH);
    dispatch(*object, event);
}

void Pointers::continuePinch() {
    // Two thumbs that tap almost together do not pinch: the first tap counts.
    const double moved =
        std::max(distance(_press->place, _stage.pointer()), distance(_pinch->firstPlace, _pinch->place));
    if (moved > playWidth() * TREMBLE_SHARE) _press->isTap = false;
    PinchEvent event(EventType::PINCH);
    event.phase = PinchEvent::Phase::Change;
    const double now = std::max(distance(_stage.pointer(), _pinch->place), SMALLEST_PINCH);
    event.factor = now / _pinch->distance;
    _pinch->distance = now;
    if (const auto object = _pinch->object.lock()) dispatch(*object, event);
}

void Pointers::endPinch() {
    const auto pinch = std::move(_pinch);
    PinchEvent event(EventType::PINCH);
    event.phase = PinchEvent::Phase::End;
    if (const auto object = pinch->object.lock()) dispatch(*object, event);
}

void Pointers::dispatch(DisplayObject& object, PointerEvent& event) const {
    event.stagePoint = _stage.pointer();
    event.touch = _touch;
    ErrorTrap::run(event.type, [&] { object.send(event); });
}

void Pointers::dispatch(DisplayObject& object, EventKind<PointerEvent> kind, Bubbles bubbles) const {
    PointerEvent event(kind, bubbles);
    dispatch(object, event);
}
