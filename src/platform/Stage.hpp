#pragma once

#include "platform/Container.hpp"

#include <memory>
#include <string>

/// A press, move, release, click, enter or leave. A finger enters at its press and leaves after its click.
struct PointerEvent : Event {
    using Event::Event;
    Point stagePoint;   // DisplayObject::toLocal tells where that is in an object.
    bool touch = false; // A finger, not a mouse.
};

/// One quick stroke over the screen; no click follows it.
struct SwipeEvent : PointerEvent {
    using PointerEvent::PointerEvent;
    int offsetX = 0; // +1 to the right, -1 to the left, 0 up or down.
    int offsetY = 0; // +1 down, -1 up, 0 to a side.
};

/// Two fingers that move apart or together.
struct PinchEvent : PointerEvent {
    using PointerEvent::PointerEvent;
    enum class Phase { Begin, Change, End };
    Phase phase = Phase::Begin;
    double factor = 1; // Since the previous event of this pinch; 1 at the end.
};

struct KeyEvent : Event {
    using Event::Event;
    std::uint32_t character = 0; // The code point that it writes, or 0.
    int code = 0;                // The key: ASCII for letters (capitals) and digits, Key::... for others; never 0.
    enum class Location { Standard, Left, Right, Pad } location = Location::Standard;
    bool shift = false, control = false, alt = false;
};

/// Codes of keys that write nothing.
namespace Key {
inline constexpr int BACKSPACE = 8, TAB = 9, ENTER = 13, SHIFT = 16, CONTROL = 17, ALT = 18, ESCAPE = 27, SPACE = 32,
                     PAGE_UP = 33, PAGE_DOWN = 34, END = 35, HOME = 36, LEFT = 37, UP = 38, RIGHT = 39, DOWN = 40,
                     INSERT = 45, DELETE_KEY = 46, F1 = 112, BACK = 0x01000016, SEARCH = 0x0100001F,
                     MENU = 0x01000012; // The last three: keys of the device itself.
} // namespace Key

enum class DrawQuality { Low, Medium, High };

/// The window's content. It is never scaled: one unit is one stage pixel, and (0, 0) is the corner of a 640 by 480 area
/// in the middle of the window. Sends frame, resize, activate, deactivate and keyDown.
///
/// Very large windows have fewer stage pixels than window pixels: never more than 2.5 for one layout unit.
class Stage : public Container {
public:
    Stage(int pixelWidth, int pixelHeight);

    int pixelWidth() const { return _pixelWidth; }
    int pixelHeight() const { return _pixelHeight; }
    void resize(int pixelWidth, int pixelHeight); // Tells "resize" when that is a change. Sides of 0 do no harm.

    double frameRate() const { return _frameRate; }  // Frame events a second, whatever the display's own rate.
    void setFrameRate(double framesPerSecond);       // At least 1.
    DrawQuality quality() const { return _quality; } // Kept for those who ask; pictures are always drawn well.
    void setQuality(DrawQuality quality) { _quality = quality; }

    Point pointer() const { return _pointer; }      // After a touch it stays at the last place.
    bool handCursor() const { return _handCursor; } // Over whatever has the pointer mode Button.
    void setHandCursor(bool hand) { _handCursor = hand; }

    /// The window's corner in stage units: never positive for windows of 640 by 480 and more.
    Point corner() const;

private:
    friend class Pointers; // Moves the pointer.
    int _pixelWidth, _pixelHeight;
    double _frameRate = 24;
    DrawQuality _quality = DrawQuality::High;
    Point _pointer;
    bool _handCursor = false;
};
