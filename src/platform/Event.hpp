#pragma once

#include "platform/Geometry.hpp"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class EventSource;

/// What a listener is told. Derived events add fields; as<PointerEvent>() reads them.
struct Event {
    explicit Event(std::string_view eventType, bool climbs = false) : type(eventType), bubbles(climbs) {}
    virtual ~Event() = default;
    Event(const Event&) = default;
    Event& operator=(const Event&) = default;

    template <class E> E& as() { return dynamic_cast<E&>(*this); }

    std::string type;
    std::shared_ptr<EventSource> target; // Who sent it; none when the sender is not held by a shared pointer.
    bool bubbles = false;                // After the sender's own listeners it is told to its parents, up to the stage.
    bool stopped = false;                // Set by a listener: no parent hears it.
    bool stoppedAtOnce = false;          // Set by a listener: nobody else hears it, here or above.
    bool defaultPrevented = false;       // Set by a listener: the device's own reaction is left out.
};

/// Names of the events that the platform sends.
namespace EventType {
// Whatever loads ends with exactly one of the first three.
inline constexpr std::string_view COMPLETE = "complete", IO_ERROR = "ioError", SECURITY_ERROR = "securityError",
                                  PROGRESS = "progress";
// On display objects, in this order for one tap; all but enter and leave climb.
inline constexpr std::string_view MOVE = "move", ENTER = "enter", PRESS = "press", RELEASE = "release", CLICK = "click",
                                  LEAVE = "leave", SWIPE = "swipe", PINCH = "pinch", ADDED_TO_STAGE = "addedToStage";
// On the stage.
inline constexpr std::string_view FRAME = "frame", RESIZE = "resize", ACTIVATE = "activate", DEACTIVATE = "deactivate",
                                  KEY_DOWN = "keyDown";
// On text inputs (which also send keyDown), timers, sound channels and web views.
inline constexpr std::string_view FOCUS_IN = "focusIn", TIMER = "timer", SOUND_PASS = "soundPass",
                                  SOUND_END = "soundEnd", LOCATION_CHANGING = "locationChanging";
} // namespace EventType

/// Something that loads has failed.
struct FailureEvent : Event {
    FailureEvent(std::string_view eventType, std::string failureText, int failureId, std::string answerBody = "")
        : Event(eventType), text(std::move(failureText)), id(failureId), body(std::move(answerBody)) {}
    std::string text; // For a log or a developer, not for the player.
    int id;
    std::string body; // What came all the same.
};

/// One listening. It ends when this object dies or is assigned another one.
class [[nodiscard]] Listening {
public:
    Listening() = default;
    Listening(Listening&& other) noexcept = default;
    Listening& operator=(Listening&& other) noexcept;
    ~Listening() { end(); }

    void end(); // Harmless when it is over; also from inside the listener itself.

private:
    friend class EventSource;
    struct Listener;
    explicit Listening(std::shared_ptr<Listener> listener) : _listener(std::move(listener)) {}
    std::shared_ptr<Listener> _listener;
};

/// Tells its listeners at once, in the order of attachment. Who joins while an event is told waits for the next one;
/// who leaves meanwhile is skipped; the sender and its parents stay alive until all have been told.
class EventSource : public std::enable_shared_from_this<EventSource> {
public:
    EventSource() = default;
    virtual ~EventSource() = default;
    EventSource(const EventSource&) = delete;
    EventSource& operator=(const EventSource&) = delete;

    Listening on(std::string_view type, std::function<void(Event&)> listener);
    void send(Event& event);          // All have heard it when this returns. What a listener throws comes out here.
    void send(std::string_view type); // A plain event that does not climb.
    bool hasListeners(std::string_view type) const;

protected:
    virtual EventSource* nextToHear() const { return nullptr; } // The parent that a climbing event reaches after this.

private:
    void tell(Event& event);
    std::vector<std::shared_ptr<Listening::Listener>> _listeners;
};
