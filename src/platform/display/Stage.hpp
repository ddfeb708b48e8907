#pragma once

#include "platform/display/Container.hpp"

#include <memory>
#include <string>

namespace EventType {
// The stage sends these.
inline constexpr EventKind<Event> FRAME {"frame"};
inline constexpr EventKind<Event> RESIZE {"resize"};
inline constexpr EventKind<Event> ACTIVATE {"activate"};
inline constexpr EventKind<Event> DEACTIVATE {"deactivate"};
/// Another program's window has got the keyboard.
inline constexpr EventKind<Event> KEYBOARD_LOST {"keyboardLost"};
} // namespace EventType

enum class DrawQuality { Low, Medium, High };

/// The window's content. It is never scaled: one unit is one stage pixel, and (0, 0) is the corner of a 640 by 480 area
/// in the middle of the window. Sends frame, resize, activate, deactivate, keyboardLost and keyDown.
///
/// Very large windows have fewer stage pixels than window pixels: never more than 2.5 for one layout unit.
class Stage : public Container {
public:
    Stage(int pixelWidth, int pixelHeight);

    int pixelWidth() const { return _pixelWidth; }
    int pixelHeight() const { return _pixelHeight; }
    /// Sends RESIZE when the size has changed. A side may be 0.
    void resize(int pixelWidth, int pixelHeight);

    /// The FRAME events per second, independent of the display's refresh rate.
    double frameRate() const { return _frameRate; }
    /// The rate is clamped to at least 1.
    void setFrameRate(double framesPerSecond);
    /// The quality is only stored. Pictures are always drawn at high quality.
    DrawQuality quality() const { return _quality; }
    void setQuality(DrawQuality quality) { _quality = quality; }

    /// The pointer's position. After a touch it stays where the finger was last.
    Point pointer() const { return _pointer; }
    /// Where the present press began, or the last one. A mouse that moves without a press takes it along.
    Point pressPoint() const { return _pressPoint; }
    /// True while the mouse is over an object with PointerMode::Button.
    bool handCursor() const { return _handCursor; }
    void setHandCursor(bool hand) { _handCursor = hand; }

    /// The window's corner in stage units: never positive for windows of 640 by 480 and more.
    Point corner() const;

private:
    friend class Pointers; // Moves the pointer.
    int _pixelWidth, _pixelHeight;
    double _frameRate = 24;
    DrawQuality _quality = DrawQuality::High;
    Point _pointer, _pressPoint;
    bool _handCursor = false;
};
