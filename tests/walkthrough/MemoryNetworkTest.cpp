/*
 * Runs one transfer at a time through MemoryNetwork on a clock moved by hand, and writes down when
 * and how it ends. The handlers append to one text, so a transfer that ended twice would show both
 * endings.
 */
#include "walkthrough/MemoryNetwork.hpp"

#include <gtest/gtest.h>

#include <cmath>

namespace {

TEST(MemoryNetwork, EndsEachTransferOnceAndOnTimeAsARealOneWould) {
    struct Case {
        MemoryNetwork::Answer answer;
        int timeoutSeconds;
        const char* outcome;
    };
    // Steps come once a second, so an answer due after 2500 ms arrives at 3, and a limit of 4
    // seconds is still open at 4 and fails at 5. A limit of 0 means none.
    for (const Case& one : {
             Case {{200, "fine"}, 0, "1 complete fine"},
             Case {{200, "late", 2500}, 0, "3 complete late"},
             Case {{500, "sorry"}, 0, "1 failed sorry"},
             Case {{200, "far too long"}, 0, "1 failed "},
             Case {{}, 0, "1 failed "},
             Case {{200, "lost", HUGE_VAL}, 4, "5 failed "},
             Case {{200, "lost", HUGE_VAL}, 0, ""},
         }) {
        const auto clock = std::make_shared<ManualClock>();
        MemoryNetwork network(clock, [&](const HttpRequest&) { return one.answer; });
        // With at most 8 bytes, the 12 of "far too long" fail, and no body is passed on.
        const auto transfer = network.send({.maxBytes = 8, .timeoutSeconds = one.timeoutSeconds});
        std::string outcome;
        int second = 0;
        Listenings listenings;
        listenings.on(*transfer, EventType::COMPLETE, [&] {
            outcome += std::to_string(second) + " complete " + transfer->body();
        });
        listenings.on(*transfer, EventType::IO_ERROR, [&](FailureEvent& failure) {
            outcome += std::to_string(second) + " failed " + failure.body;
        });
        for (; second < 10; ++second) {
            network.step();
            clock->advance(1000);
        }
        EXPECT_EQ(outcome, one.outcome);
        EXPECT_EQ(network.isWaiting(), outcome.empty());
    }
}

} // namespace
