#pragma once

#include "base/Geometry.hpp"

class DisplayObject;

/// Where something begins that stands in the middle of a room, in whole units. It is negative when it is too large.
int centerOffset(double room, double size);

/// Puts an object in the middle of an area of its parent.
void centerIn(DisplayObject& object, const Rect& area);

/// The object's position with its width and height, in the units of its parent.
Rect areaOf(const DisplayObject& object);

/// The area with a margin on its left and right, and another above and below it.
Rect widened(const Rect& area, double marginX, double marginY);

/// Whether the point lies inside the area. Its edges do not count.
bool isInside(Point point, const Rect& area);

/// Whether a tap hits a visible object. The point is in the units of its parent.
bool isTapped(const DisplayObject& object, Point point);

/// Where the mouse or the last finger is, in the object's own units.
Point pointerIn(const DisplayObject& object);

/// Where the present press began, in the object's own units. A tap on a button has begun on the same button.
Point pressIn(const DisplayObject& object);
