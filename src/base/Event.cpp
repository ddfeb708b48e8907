/*
 * Delivers events to listeners, which may come and go while that happens. A Listener record is
 * shared by its source and its Listening: ending the subscription marks the record inactive,
 * dispatching skips it, and the source drops it at its next attach(). send() first collects the
 * way through the parents, then dispatches at each stop.
 */
#include "base/Event.hpp"

#include <algorithm>
#include <utility>

struct Listening::Listener {
    std::string_view type;
    std::function<void(Event&)> callback;
    bool active = true;
    /// How many calls of the callback are under way. A running callback is destroyed only after it has returned.
    int running = 0;

    void dropWhenOver() {
        if (!active && running == 0) callback = nullptr;
    }
};

Listening& Listening::operator=(Listening&& other) noexcept {
    if (this != &other) {
        end();
        _listener = std::move(other._listener);
    }
    return *this;
}

void Listening::end() {
    if (!_listener) return;
    _listener->active = false;
    // The pointer is emptied first, because destroying the callback destroys its captures, which
    // may lead back here.
    std::exchange(_listener, nullptr)->dropWhenOver();
}

Listening EventSource::attach(std::string_view type, std::function<void(Event&)> listener) {
    std::erase_if(_listeners, [](const auto& old) { return !old->active; });
    _listeners.push_back(std::make_shared<Listening::Listener>(Listening::Listener {type, std::move(listener)}));
    return Listening(_listeners.back());
}

void EventSource::send(Event& event) {
    if (!event.bubbles && !hasListenersFor(event.type)) return;

    // The chain of parents is fixed, and kept alive, before the first listener runs.
    struct Stop {
        EventSource* source;
        std::shared_ptr<EventSource> keptAlive;
    };
    std::vector<Stop> way;
    // A source that no shared pointer holds gets a null keptAlive, so its owner must keep it
    // alive.
    for (EventSource* source = this; source; source = event.bubbles ? source->bubbleParent() : nullptr)
        way.push_back({source, source->weak_from_this().lock()});
    event.target = way.front().keptAlive;
    for (const Stop& stop : way) {
        stop.source->dispatch(event);
        // `stopped` is looked at only between stops, so the other listeners of the same source
        // still run.
        if (event.stopped || event.stoppedAtOnce) return;
    }
}

void EventSource::dispatch(Event& event) {
    if (!hasListenersFor(event.type)) return;
    const auto now = _listeners; // Listeners come and go during the dispatch.
    for (const auto& listener : now) {
        if (!listener->active || listener->type != event.type) continue;
        struct Run { // Also when the listener throws.
            Listening::Listener& listener;
            explicit Run(Listening::Listener& running) : listener(running) { ++listener.running; }
            ~Run() {
                --listener.running;
                listener.dropWhenOver();
            }
        };
        // A listener that ends itself does so while running is 1, which leaves its callback in
        // place; the destructor then counts down to 0 and destroys it.
        Run run(*listener);
        listener->callback(event);
        if (event.stoppedAtOnce) return;
    }
}

bool EventSource::hasListenersFor(std::string_view type) const {
    return std::ranges::any_of(
        _listeners, [&](const auto& listener) { return listener->active && listener->type == type; });
}
