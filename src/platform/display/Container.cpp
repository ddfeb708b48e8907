/*
 * Keeps the parent and child links of the display tree in step: an object in `_children` has its
 * `_parent` set to this container. addChild() ends in addChildAt(), which takes the child out of
 * its old parent first, and both adding and removing call noteChange() so that the stage is
 * painted again. Measuring and painting go through the children from back to front.
 */
#include "platform/display/Container.hpp"

#include "platform/painting/PaintList.hpp"

#include <algorithm>
#include <cmath>
#include <stdexcept>

Container::~Container() {
    // Children are shared and may outlive the container, so their raw pointer to it must be
    // cleared.
    for (const auto& child : _children) child->_parent = nullptr;
}

void Container::addChild(std::shared_ptr<DisplayObject> child) {
    // Adding the top child again must not cause a repaint.
    if (!_children.empty() && _children.back() == child) return;
    const int end = childCount() - (child && child->_parent == this);
    addChildAt(std::move(child), end);
}

void Container::addChildAt(std::shared_ptr<DisplayObject> child, int index) {
    if (!child) throw std::invalid_argument("Container: no child to add");
    // The walk starts at this container, so it refuses the container itself and everything above
    // it. A loop in the tree would make each walk up the parents endless. Nothing has been changed
    // yet when this throws.
    for (const DisplayObject* above = this; above; above = above->_parent)
        if (above == child.get()) throw std::invalid_argument("Container: an object cannot hold itself");

    // Read before the child leaves its old parent, because removal takes it off the stage. A child
    // that only moves within the stage gets no new event.
    const bool wasOnStage = child->isOnStage();
    child->removeFromParent();
    _children.insert(_children.begin() + std::clamp(index, 0, childCount()), child);
    child->_parent = this;
    noteChange();
    if (!wasOnStage && isOnStage()) sendAddedToStage(*child);
}

void Container::sendAddedToStage(DisplayObject& object) {
    if (object.hasListeners(EventType::ADDED_TO_STAGE)) object.send(EventType::ADDED_TO_STAGE);
    const auto* container = dynamic_cast<Container*>(&object);
    if (!container) return;
    // The copy also keeps the children alive during the loop. Those that a listener has taken out
    // meanwhile are skipped by the parent check.
    const auto now = container->_children; // Listeners may add and remove.
    for (const auto& child : now)
        if (child->_parent == container) sendAddedToStage(*child);
}

void Container::removeChild(DisplayObject& child) {
    const int index = indexOf(child);
    if (index < 0) return;
    // The list may hold the last reference, so this copy keeps the child alive until its parent is
    // cleared.
    const std::shared_ptr<DisplayObject> kept = _children[static_cast<std::size_t>(index)];
    _children.erase(_children.begin() + index);
    kept->_parent = nullptr;
    noteChange();
}

void Container::removeChildren() {
    while (!_children.empty()) removeChild(*_children.back());
}

int Container::indexOf(const DisplayObject& child) const {
    if (child._parent != this) return -1;
    const auto found = std::ranges::find(_children, &child, &std::shared_ptr<DisplayObject>::get);
    return static_cast<int>(found - _children.begin());
}

std::shared_ptr<DisplayObject> Container::childNamed(std::string_view name) const {
    const auto found = std::ranges::find(_children, name, [](const auto& child) { return child->name(); });
    return found == _children.end() ? nullptr : *found;
}

Rect Container::ownBounds() const {
    Rect bounds;
    for (const auto& child : _children) bounds = bounds.united(child->matrix().boxOf(child->ownBounds()));
    return bounds;
}

void Container::paintInto(PaintList& list, const Matrix& place, double alpha) const {
    const Matrix settled = list.isForStage() ? snappedPlace(place) : place;
    for (const auto& child : _children) list.add(*child, settled, alpha);
}

// On the stage, a container's origin is snapped to a whole pixel, so that the parts of a sliding panel keep their
// distances. A container that is scaled or rotated is not snapped, because it would tremble. The exception is the
// outermost scaled one, which only converts units to pixels.
Matrix Container::snappedPlace(const Matrix& place) const {
    const Matrix& own = matrix();
    if (place.b != 0 || place.c != 0) return place;
    const auto same = [](double one, double other) { return std::abs(one - other) < 1e-6; };
    const bool onlyMoves = same(own.a, 1) && same(own.d, 1);
    // `place` already contains the container's own scale. Equal scales mean that the parents add
    // none: an own scale of 2 with a place of 2 is snapped, but with a place of 3 the parents
    // scale by 1.5, and it is not.
    const bool parentIsInPixels = same(own.a, place.a) && same(own.d, place.d);
    if (!onlyMoves && !parentIsInPixels) return place;
    return {place.a, 0, 0, place.d, wholePixel(place.tx), wholePixel(place.ty)};
}
