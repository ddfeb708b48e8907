#pragma once

class DisplayObject;

/// A display object that can draw its pictures again, so that it stays sharp when the window's size changes.
class IRedrawable {
public:
    virtual ~IRedrawable() = default;
    /// Draws the pictures at the present drawing scale. Size, place and state stay as they are.
    virtual void redraw() = 0;
};

/// Redraws every IRedrawable in the tree. Screens do this for their view when the drawing scale has changed.
void redrawAll(DisplayObject& root);
