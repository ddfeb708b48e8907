#pragma once

#include "base/Event.hpp"
#include "base/Geometry.hpp"

#include <cstdint>

/// A press, move, release, click, enter or leave. A finger enters at its press and leaves after its click.
struct PointerEvent : Event {
    PointerEvent(EventKind<PointerEvent> kind, Bubbles bubbling) : Event(kind.name, bubbling) {}

    /// DisplayObject::toLocal converts this to the units of an object.
    Point stagePoint;
    /// True for a finger, false for a mouse.
    bool touch = false;

protected:
    explicit PointerEvent(std::string_view name) : Event(name, Bubbles::Yes) {}
};

/// One quick stroke over the screen. No click follows it.
struct SwipeEvent : PointerEvent {
    explicit SwipeEvent(EventKind<SwipeEvent> kind) : PointerEvent(kind.name) {}

    int offsetX = 0; // +1 to the right, -1 to the left, 0 up or down.
    int offsetY = 0; // +1 down, -1 up, 0 to a side.
};

/// Two fingers that move apart or together.
struct PinchEvent : PointerEvent {
    enum class Phase { Begin, Change, End };

    explicit PinchEvent(EventKind<PinchEvent> kind) : PointerEvent(kind.name) {}

    Phase phase = Phase::Begin;
    /// How much the distance of the fingers has grown since the previous event of this pinch. It is 1 at the end.
    double factor = 1;
};

/// A key has gone down.
struct KeyEvent : Event {
    enum class Location { Standard, Left, Right, Pad };

    explicit KeyEvent(EventKind<KeyEvent> kind) : Event(kind.name) {}

    /// The code point that the key writes, or 0.
    std::uint32_t character = 0;
    /// The key itself: ASCII for capital letters and digits, one of Key for the others. It is never 0.
    int code = 0;
    Location location = Location::Standard;
    bool shift = false;
    bool control = false;
    bool alt = false;

    /// Whether Ctrl is held, so that the key writes nothing. AltGr counts as Ctrl and Alt, and writes.
    bool isShortcut() const { return control && !alt; }
};

/// The codes of keys other than letters and digits.
namespace Key {
inline constexpr int BACKSPACE = 8, TAB = 9, ENTER = 13, SHIFT = 16, CONTROL = 17, ALT = 18, ESCAPE = 27, SPACE = 32,
                     PAGE_UP = 33, PAGE_DOWN = 34, END = 35, HOME = 36, LEFT = 37, UP = 38, RIGHT = 39, DOWN = 40,
                     INSERT = 45, DELETE_KEY = 46, F1 = 112;
/// The keys of a phone or tablet itself.
inline constexpr int BACK = 0x01000016, SEARCH = 0x0100001F, MENU = 0x01000012;
} // namespace Key

namespace EventType {
// Display objects send these, in this order for one tap. All but ENTER and LEAVE bubble.
inline constexpr EventKind<PointerEvent> MOVE {"move"};
inline constexpr EventKind<PointerEvent> ENTER {"enter"};
inline constexpr EventKind<PointerEvent> PRESS {"press"};
inline constexpr EventKind<PointerEvent> RELEASE {"release"};
inline constexpr EventKind<PointerEvent> CLICK {"click"};
inline constexpr EventKind<PointerEvent> LEAVE {"leave"};

// Display objects send these for gestures. They bubble.
inline constexpr EventKind<SwipeEvent> SWIPE {"swipe"};
inline constexpr EventKind<PinchEvent> PINCH {"pinch"};

/// The stage sends this, and so does the text input that has the focus.
inline constexpr EventKind<KeyEvent> KEY_DOWN {"keyDown"};
/// A text input has got the focus.
inline constexpr EventKind<Event> FOCUS_IN {"focusIn"};
} // namespace EventType
