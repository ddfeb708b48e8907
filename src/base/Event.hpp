#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class EventSource;

/// The name of an event, tied to the type that its listeners get.
///
///     inline constexpr EventKind<PointerEvent> CLICK {"click"};
template <class E> struct EventKind {
    /// Events and listeners keep only a view of this text, so it must be a literal.
    std::string_view name;
};

/// Whether an event goes on to the sender's parents, up to the stage, after the sender's own listeners.
enum class Bubbles { No, Yes };

/// What a listener gets. Derived events add fields, and their constructors accept only their own kinds.
struct Event {
    explicit Event(EventKind<Event> kind, Bubbles bubbling = Bubbles::No) : Event(kind.name, bubbling) {}
    virtual ~Event() = default;
    Event(const Event&) = default;
    Event& operator=(const Event&) = default;

    /// The name of the event's kind.
    std::string_view type;
    /// The sender. It is null when the sender is not held by a shared pointer.
    std::shared_ptr<EventSource> target;
    bool bubbles = false;
    /// A listener sets this to keep the event from the parents.
    bool stopped = false;
    /// A listener sets this to keep the event from all other listeners, on this object and on its parents.
    bool stoppedAtOnce = false;
    /// A listener sets this to suppress the device's own reaction.
    bool defaultPrevented = false;

protected:
    explicit Event(std::string_view name, Bubbles bubbling = Bubbles::No)
        : type(name), bubbles(bubbling == Bubbles::Yes) {}
};

/// Something that loads has failed.
struct FailureEvent : Event {
    FailureEvent(EventKind<FailureEvent> kind, std::string failureText, int failureId, std::string answerBody = "")
        : Event(kind.name), text(std::move(failureText)), id(failureId), body(std::move(answerBody)) {}

    /// The reason, for a log or a developer. It is not meant for the player.
    std::string text;
    int id;
    /// Whatever arrived in spite of the failure.
    std::string body;
};

/// The kinds of events that the platform sends. Each of its headers adds its own.
namespace EventType {
// Whatever loads ends with exactly one of COMPLETE, IO_ERROR and SECURITY_ERROR.
inline constexpr EventKind<Event> COMPLETE {"complete"};
inline constexpr EventKind<FailureEvent> IO_ERROR {"ioError"};
inline constexpr EventKind<FailureEvent> SECURITY_ERROR {"securityError"};
} // namespace EventType

/// A callback for events of type E. It takes the event, or nothing.
template <class Callback, class E>
concept ListenerOf = std::invocable<Callback&, E&> || std::invocable<Callback&>;

/// The subscription of one listener. It ends when this object is destroyed or assigned another subscription.
class [[nodiscard]] Listening {
public:
    Listening() = default;
    Listening(Listening&& other) noexcept = default;
    Listening& operator=(Listening&& other) noexcept;
    ~Listening() { end(); }

    /// Ends the subscription now. It may be called twice, and from inside the listener itself.
    void end();

private:
    friend class EventSource;
    struct Listener;
    explicit Listening(std::shared_ptr<Listener> listener) : _listener(std::move(listener)) {}
    std::shared_ptr<Listener> _listener;
};

/// Calls its listeners at once, in the order in which they were attached.
///
/// A listener that is attached during a dispatch gets only later events. One that is detached during a dispatch is
/// skipped. The sender and its parents stay alive until all listeners have run.
class EventSource : public std::enable_shared_from_this<EventSource> {
public:
    EventSource() = default;
    virtual ~EventSource() = default;
    EventSource(const EventSource&) = delete;
    EventSource& operator=(const EventSource&) = delete;

    template <class E, ListenerOf<E> Callback> Listening on(EventKind<E> kind, Callback listener) {
        return attach(kind.name, [listener = std::move(listener)]([[maybe_unused]] Event& event) mutable {
            if constexpr (std::invocable<Callback&, E&>) {
                listener(dynamic_cast<E&>(event));
            } else {
                listener();
            }
        });
    }

    /// All listeners have run when this returns. What a listener throws is passed on to the caller.
    void send(Event& event);
    void send(Event&& event) { send(event); }
    /// Sends an event that has no fields and does not bubble.
    void send(EventKind<Event> kind) { send(Event(kind)); }

    template <class E> bool hasListeners(EventKind<E> kind) const { return hasListenersFor(kind.name); }

protected:
    /// The object that a bubbling event reaches after this one, or null.
    virtual EventSource* bubbleParent() const { return nullptr; }

private:
    Listening attach(std::string_view type, std::function<void(Event&)> listener);
    bool hasListenersFor(std::string_view type) const;
    void dispatch(Event& event);

    std::vector<std::shared_ptr<Listening::Listener>> _listeners;
};

/// Several subscriptions that end together.
///
///     _listenings.on(button, EventType::CLICK, [this] { leave(); });
class Listenings {
public:
    template <class E, ListenerOf<E> Callback> void on(EventSource& source, EventKind<E> kind, Callback listener) {
        keep(source.on(kind, std::move(listener)));
    }

    /// Takes over a subscription that was made elsewhere.
    void keep(Listening listening) { _all.push_back(std::move(listening)); }
    /// Ends all subscriptions. It may be called from inside one of the listeners.
    void clear() { _all.clear(); }

private:
    std::vector<Listening> _all;
};
