/*
 * Delivers events to listeners that may come, go or throw while they are being told. The source
 * and the Listening handle share one Listener record: ending the handle marks it inactive, and
 * tell passes over such records until a later call of on removes them. send fixes the way through
 * the parents first and then calls tell at each stop.
 */
#include "platform/Event.hpp"

#include <algorithm>
#include <utility>

struct Listening::Listener {
    std::string type;
    std::function<void(Event&)> tell;
    bool active = true;
    int running = 0; // A function that runs outlives the end of its listening; it is dropped when it has returned.

    void dropWhenOver() {
        // Destroying a function while it runs would take away the captured values that it still
        // uses.
        if (!active && running == 0) tell = nullptr;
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
    // The handle is emptied before the function is dropped, because destroying its captured values
    // may lead back to this object.
    std::exchange(_listener, nullptr)->dropWhenOver();
}

Listening EventSource::on(std::string_view type, std::function<void(Event&)> listener) {
    std::erase_if(_listeners, [](const auto& old) { return !old->active; });
    _listeners.push_back(
        std::make_shared<Listening::Listener>(Listening::Listener {std::string(type), std::move(listener)}));
    return Listening(_listeners.back());
}

void EventSource::send(Event& event) {
    // The way up is fixed, and everybody on it kept alive, before the first listener runs.
    struct Stop {
        EventSource* source;
        std::shared_ptr<EventSource> keptAlive;
    };
    std::vector<Stop> way;
    // The event's bubbles flag counts only here; a listener that changes it later does not alter
    // the way.
    for (EventSource* source = this; source; source = event.bubbles ? source->nextToHear() : nullptr)
        way.push_back({source, source->weak_from_this().lock()});
    event.target = way.front().keptAlive;
    for (const Stop& stop : way) {
        stop.source->tell(event);
        if (event.stopped || event.stoppedAtOnce) return;
    }
}

void EventSource::send(std::string_view type) {
    Event event(type);
    send(event);
}

void EventSource::tell(Event& event) {
    if (!hasListeners(event.type)) return;
    const auto now = _listeners; // Listeners come and go while they are told.
    for (const auto& listener : now) {
        // Checked again for each listener, since one told earlier may have ended this one after
        // the copy was made.
        if (!listener->active || listener->type != event.type) continue;
        struct Run { // Also when the listener throws.
            Listening::Listener& listener;
            explicit Run(Listening::Listener& running) : listener(running) { ++listener.running; }
            ~Run() {
                --listener.running;
                listener.dropWhenOver();
            }
        };
        Run run(*listener);
        listener->tell(event);
        if (event.stoppedAtOnce) return;
    }
}

bool EventSource::hasListeners(std::string_view type) const {
    return std::ranges::any_of(
        _listeners, [&](const auto& listener) { return listener->active && listener->type == type; });
}
