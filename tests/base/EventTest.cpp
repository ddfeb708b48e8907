#include "base/Event.hpp"

#include <gtest/gtest.h>

#include <optional>
#include <string>

namespace {

constexpr EventKind<Event> PING {"ping"};

// An event cannot be sent without the fields of its kind, and a listener cannot ask for the fields of another kind.
template <class E> constexpr bool CAN_SEND_BARE = requires(EventSource source, EventKind<E> kind) {
    source.send(kind);
};
static_assert(CAN_SEND_BARE<Event> && !CAN_SEND_BARE<FailureEvent>);
static_assert(!std::constructible_from<Event, EventKind<FailureEvent>>);
static_assert(!ListenerOf<void (*)(FailureEvent&), Event>);

// A listener does everything at once that listeners do: the sanitizers watch.
TEST(Event, ListenersComeAndGoWhileTheyAreTold) {
    std::string heard;
    auto source = std::make_shared<EventSource>();
    Listening first, second, late;
    bool sentAgain = false;
    first = source->on(PING, [&](Event& event) {
        heard += "a";
        if (std::exchange(sentAgain, true)) return;
        first = source->on(PING, [&] { heard += "A"; }); // Replaces the function that is running.
        second.end();
        late = source->on(PING, [&] { heard += "l"; });
        event.target->send(PING); // The inner call reaches those who joined.
        source.reset();           // The dispatch keeps the sender alive.
    });
    second = source->on(PING, [&] { heard += "b"; });
    Listening third = source->on(PING, [&] { heard += "c"; });

    source->send(PING);
    EXPECT_EQ(heard, "acAlc");
    EXPECT_FALSE(source);
}

struct Link : EventSource {
    Link* above = nullptr;
    EventSource* bubbleParent() const override { return above; }
};

TEST(Event, BubblesUntilSomebodyStopsIt) {
    struct Case {
        bool bubbles, stop, stopAtOnce;
        const char* heard;
    };
    for (const Case& one :
         {Case {false, false, false, "12"}, Case {true, false, false, "12^"}, Case {true, true, false, "12"},
          Case {true, false, true, "1"}}) {
        Link below, above;
        below.above = &above;
        std::string heard;
        Listening listenings[] = {
            below.on(
                PING,
                [&](Event& event) {
                    heard += "1";
                    event.stopped = one.stop;
                    event.stoppedAtOnce = one.stopAtOnce;
                }),
            below.on(PING, [&] { heard += "2"; }), above.on(PING, [&] { heard += "^"; })};
        Event event(PING, one.bubbles ? Bubbles::Yes : Bubbles::No);
        below.send(event);
        EXPECT_EQ(heard, one.heard);
    }
}

TEST(Event, WhatAListenerThrowsLeavesTheSourceUsable) {
    EventSource source;
    int heard = 0;
    Listening bad = source.on(PING, [&] { throw std::runtime_error("bad"); });
    Listening good = source.on(PING, [&] { ++heard; });
    EXPECT_THROW(source.send(PING), std::runtime_error);
    bad.end();
    source.send(PING);
    EXPECT_EQ(heard, 1);
}

} // namespace
