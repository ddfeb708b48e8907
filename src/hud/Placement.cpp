/*
 * Small geometry helpers for placing objects and testing points, all of them without state of
 * their own. Points and areas must be in the same units before they are compared.
 */
#include "hud/Placement.hpp"

#include "base/Numbers.hpp"
#include "platform/device/Device.hpp"

int centerOffset(double room, double size) {
    // Rounds both sizes before halving: 100 and 30 give 35, 100 and 130 give -15.
    return halved(pixelsRound(room) - pixelsRound(size));
}

void centerIn(DisplayObject& object, const Rect& area) {
    object.setX(area.x + centerOffset(area.width, object.width()));
    object.setY(area.y + centerOffset(area.height, object.height()));
}

Rect areaOf(const DisplayObject& object) {
    return {object.x(), object.y(), object.width(), object.height()};
}

Rect widened(const Rect& area, double marginX, double marginY) {
    return {area.x - marginX, area.y - marginY, area.width + 2 * marginX, area.height + 2 * marginY};
}

bool isInside(Point point, const Rect& area) {
    return point.x > area.x && point.x < area.right() && point.y > area.y && point.y < area.bottom();
}

bool isTapped(const DisplayObject& object, Point point) {
    // Looks at the object's own visibility, not its parent's. For a child, pass pointerIn() of the
    // parent.
    return object.visible() && isInside(point, areaOf(object));
}

Point pointerIn(const DisplayObject& object) {
    return object.toLocal(Device::current().stage().pointer());
}

Point pressIn(const DisplayObject& object) {
    return object.toLocal(Device::current().stage().pressPoint());
}
