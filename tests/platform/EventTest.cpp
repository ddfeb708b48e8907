/*
 * Checks how an EventSource calls its listeners when they come, go, send again or throw in the
 * middle of a dispatch, and how an event climbs from one source to the next. The listeners write
 * into a string or a count, which shows who heard what and in which order.
 */
#include "platform/Event.hpp"

#include <gtest/gtest.h>

#include <optional>
#include <string>

namespace {

// A listener does everything at once that listeners do: the sanitizers watch.
TEST(Event, ListenersComeAndGoWhileTheyAreTold) {
    // The outer call gives a and then c: b has ended by then, and A and l joined too late for it.
    // In between, the inner call reaches c, A and l in the order in which they joined.
    std::string heard;
    auto source = std::make_shared<EventSource>();
    Listening first, second, late;
    bool sentAgain = false;
    first = source->on("ping", [&](Event& event) {
        heard += "a";
        if (std::exchange(sentAgain, true)) return;
        first = source->on("ping", [&](Event&) { heard += "A"; }); // Replaces the function that is running.
        second.end();
        late = source->on("ping", [&](Event&) { heard += "l"; });
        event.target->send("ping"); // The inner call reaches those who joined.
        source.reset();             // The dispatch keeps the sender alive.
    });
    second = source->on("ping", [&](Event&) { heard += "b"; });
    Listening third = source->on("ping", [&](Event&) { heard += "c"; });

    source->send("ping");
    EXPECT_EQ(heard, "acAlc");
    EXPECT_FALSE(source);
}

struct Link : EventSource {
    Link* above = nullptr;
    EventSource* nextToHear() const override { return above; }
};

TEST(Event, ClimbsUntilSomebodyStopsIt) {
    struct Case {
        bool bubbles, stop, stopAtOnce;
        const char* heard;
    };
    // After a plain stop, the other listeners of the same source still hear the event, so 2
    // follows 1. Stopping at once silences these too.
    for (const Case& one :
         {Case {false, false, false, "12"}, Case {true, false, false, "12^"}, Case {true, true, false, "12"},
          Case {true, false, true, "1"}}) {
        Link below, above;
        below.above = &above;
        std::string heard;
        Listening listenings[] = {
            below.on(
                "ping",
                [&](Event& event) {
                    heard += "1";
                    event.stopped = one.stop;
                    event.stoppedAtOnce = one.stopAtOnce;
                }),
            below.on("ping", [&](Event&) { heard += "2"; }), above.on("ping", [&](Event&) { heard += "^"; })};
        Event event("ping", one.bubbles);
        below.send(event);
        EXPECT_EQ(heard, one.heard);
    }
}

TEST(Event, WhatAListenerThrowsLeavesTheSourceUsable) {
    EventSource source;
    int heard = 0;
    Listening bad = source.on("ping", [&](Event&) { throw std::runtime_error("bad"); });
    Listening good = source.on("ping", [&](Event&) { ++heard; });
    EXPECT_THROW(source.send("ping"), std::runtime_error);
    bad.end();
    // The 1 comes from this call alone, as the throw ended the first one before the good
    // listener's turn.
    source.send("ping");
    EXPECT_EQ(heard, 1);
}

} // namespace
